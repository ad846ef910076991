using System.Net;
using System.Net.Sockets;

/// <summary>Opens the way to a server. A program that has the realm inside itself puts its own here.</summary>
public static class Dialer
{
    public static Func<IPAddress, int, CancellationToken, Task<Stream>> Dial { get; set; } = Tcp;

    static async Task<Stream> Tcp(IPAddress address, int port, CancellationToken cancel)
    {
        // Closing discards what was not sent yet.
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, LingerState = new LingerOption(true, 0) };
        try { await socket.ConnectAsync(address, port, cancel).ConfigureAwait(false); }
        catch
        {
            socket.Dispose();
            throw;
        }
        return new NetworkStream(socket, true);
    }
}
