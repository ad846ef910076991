using System.Net;
using System.Net.Http.Headers;
using Engine;

/// <summary>Transfers of files over HTTP or from the disk. Every one ends by itself.</summary>
public static class Web
{
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    /// <summary>The reply's body into a stream. A silence of half a minute ends it.</summary>
    public static Task<bool> Get(string address, Stream into) => Background.Run(async () =>
    {
        if (LocalPath(address) is { } path)
        {
            await using var file = File.OpenRead(path);
            await file.CopyToAsync(into).ConfigureAwait(false);
            return true;
        }
        using var patience = new CancellationTokenSource(s_patience);
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        request.Headers.AcceptEncoding.Add(new StringWithQualityHeaderValue("identity"));
        using var response = await HttpManager.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
        if (response.StatusCode >= HttpStatusCode.BadRequest) throw new HttpRequestException($"{(int)response.StatusCode} {response.ReasonPhrase}");
        await using var body = await response.Content.ReadAsStreamAsync(patience.Token).ConfigureAwait(false);
        var buffer = new byte[1 << 16];
        while (true)
        {
            patience.CancelAfter(s_patience);
            var count = await body.ReadAsync(buffer, patience.Token).ConfigureAwait(false);
            if (count == 0) return true;
            await into.WriteAsync(buffer.AsMemory(0, count), CancellationToken.None).ConfigureAwait(false);
        }
    });

    static string? LocalPath(string address) =>
        Path.IsPathRooted(address) ? address : Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsFile ? uri.LocalPath : null;
}
