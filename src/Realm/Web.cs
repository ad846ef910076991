using System.Collections.Concurrent;
using System.Collections.Specialized;
using System.Net;
using System.Text;
using System.Text.Json;

namespace Realm;

public enum WebFault { None, Refused, Silent, Broken, Newer, Review }

/// <summary>The HTTP side: whether a client may run, and the files of its resources.</summary>
sealed class Web(string resources) : HttpMessageHandler
{
    const string Resources = "/res/";

    /// <summary>Leads the version with which a client came in the address that it gets: while no update is published, that is the newest there is.</summary>
    const char With = '@';

    /// <summary>How the answers about the version go wrong, until told otherwise.</summary>
    public volatile WebFault Fault;

    /// <summary>A closed realm refuses whoever comes without a socket, as a missing port does the others.</summary>
    public volatile bool Open;

    /// <summary>Addresses that features answer on the realm's own thread, with what is written as JSON; null when there is no such thing.</summary>
    public readonly ConcurrentDictionary<string, Func<NameValueCollection, Task<object?>>> Pages = [];

    /// <param name="File">Sent instead of the body, whole or in parts.</param>
    public sealed record Answer(HttpStatusCode Status, string Type = "text/plain", byte[]? Body = null, string? File = null);

    /// <summary>Answers a GET; null for a request that is to wait forever.</summary>
    public async Task<Answer?> Get(Uri address)
    {
        var path = Uri.UnescapeDataString(address.AbsolutePath);
        if (Pages.TryGetValue(path, out var page))
            return await page(System.Web.HttpUtility.ParseQueryString(address.Query)) is { } said ? Json(said) : new Answer(HttpStatusCode.NotFound);
        if (path == "/login/version") return Version(address);
        var own = "";
        if (path.StartsWith(Resources + With, StringComparison.Ordinal) && path.IndexOf('/', Resources.Length) is > 0 and var end)
            (own, path) = (path[(Resources.Length + 1)..end], Resources + path[(end + 1)..]);
        var file = path.StartsWith(Resources, StringComparison.Ordinal) ? FileOf(path[Resources.Length..]) : null;
        if (file != null) return new Answer(HttpStatusCode.OK, "application/octet-stream", File: file);
        var isOwn = path.EndsWith("/AllRes/ver.txt", StringComparison.Ordinal);
        return isOwn ? new Answer(HttpStatusCode.OK, Body: Encoding.UTF8.GetBytes(own)) : new Answer(HttpStatusCode.NotFound);
    }

    Answer? Version(Uri address)
    {
        var query = System.Web.HttpUtility.ParseQueryString(address.Query);
        var origin = address.GetLeftPart(UriPartial.Authority);
        var published = FileOf($"KMB/Android/{query["packageName"]}/AllRes/ver.txt");
        return Fault switch
        {
            WebFault.Silent => null,
            WebFault.Broken => new Answer(HttpStatusCode.InternalServerError),
            WebFault.Refused => Json(new { ret = 10014 }),
            _ => Json(new
            {
                ret = 0,
                data = new
                {
                    clientUrl = origin + "/",
                    clientVersion = Fault == WebFault.Newer ? "99.9.9" : query["version"],
                    resVersion = published == null ? query["version"] : File.ReadAllText(published).Trim(),
                    resUrl = $"{origin}{Resources}{With}{Uri.EscapeDataString(query["version"] ?? "")}/",
                    rechargeOpen = 1,
                    type = Fault == WebFault.Review ? 1 : 0,
                },
            }),
        };
    }

    static Answer Json(object value) => new(HttpStatusCode.OK, "application/json", JsonSerializer.SerializeToUtf8Bytes(value));

    string? FileOf(string name)
    {
        var root = Path.GetFullPath(resources) + Path.DirectorySeparatorChar;
        var file = Path.GetFullPath(Path.Combine(root, name));
        return file.StartsWith(root, StringComparison.Ordinal) && File.Exists(file) ? file : null;
    }

    /// <summary>The same without a socket, for a client in the same process.</summary>
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        if (!Open) throw new HttpRequestException("the realm is closed");
        var answer = await Get(request.RequestUri!);
        if (answer == null) await Task.Delay(Timeout.Infinite, cancel);
        var body = answer!.File == null ? answer.Body ?? [] : await File.ReadAllBytesAsync(answer.File, cancel);
        return new HttpResponseMessage(answer.Status) { Content = new ByteArrayContent(body), RequestMessage = request };
    }
}
