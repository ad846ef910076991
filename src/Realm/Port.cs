using System.IO.Pipelines;
using System.Net;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Realm;

/// <summary>
/// The realm's one port on this machine. HTTP and the game's own frames share it: a frame begins with the high byte of its length,
/// which is 0, and no HTTP request does.
/// </summary>
sealed class Port : IHttpApplication<HttpContext>, IDisposable
{
    readonly KestrelServer _kestrel;
    readonly Web _web;

    public Port(int number, Web web, Func<IDuplexPipe, Task> connected)
    {
        _web = web;
        var options = new KestrelServerOptions { AddServerHeader = false, ApplicationServices = new NoServices() };
        options.Listen(IPAddress.Loopback, number, listen =>
        {
            listen.Protocols = HttpProtocols.Http1;
            listen.Use(next => async connection =>
            {
                if (await SpeaksFrames(connection.Transport.Input)) await connected(connection.Transport);
                else await next(connection);
            });
        });
        var transport = new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance);
        _kestrel = new KestrelServer(Options.Create(options), transport, NullLoggerFactory.Instance);
        _kestrel.StartAsync(this, CancellationToken.None).GetAwaiter().GetResult();
        Number = new Uri(_kestrel.Features.Get<IServerAddressesFeature>()!.Addresses.First()).Port;
    }

    public int Number { get; }

    static async Task<bool> SpeaksFrames(PipeReader input)
    {
        var result = await input.ReadAsync();
        var first = result.Buffer.IsEmpty ? (byte)0 : result.Buffer.FirstSpan[0];
        input.AdvanceTo(result.Buffer.Start);
        return first < ' ';
    }

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    async Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext context)
    {
        var request = context.Request;
        // A page in a browser can make its own host name mean this machine.
        if (request.Host.Host is not ("127.0.0.1" or "localhost"))
        {
            context.Response.StatusCode = StatusCodes.Status421MisdirectedRequest;
            return;
        }
        var answer = await _web.Get(new Uri($"http://{request.Host}{request.Path}{request.QueryString}"));
        if (answer == null) await Task.Delay(Timeout.Infinite, context.RequestAborted);
        context.Response.StatusCode = (int)answer!.Status;
        context.Response.ContentType = answer.Type;
        if (answer.File != null) await context.Response.SendFileAsync(answer.File);
        else await context.Response.Body.WriteAsync(answer.Body ?? []);
    }

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext context, Exception? exception) { }

    public void Dispose()
    {
        using var soon = new CancellationTokenSource(TimeSpan.FromMilliseconds(500));
        _kestrel.StopAsync(soon.Token).GetAwaiter().GetResult();
        _kestrel.Dispose();
    }

    sealed class NoServices : IServiceProvider
    {
        public object? GetService(Type serviceType) => null;
    }
}
