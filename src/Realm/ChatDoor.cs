using System.IO.Pipelines;
using System.Net;
using System.Net.Sockets;

namespace Realm;

/// <summary>
/// A port for the chat of one account. A chat connection has nothing but a role's number to show, so only who logged in learns
/// where his door is, and each login lets one in: while he is inside it is closed to everybody else. Another user of this computer could find
/// it first; where the system tells whose a connection is, he is turned away.
/// </summary>
sealed class ChatDoor : IDisposable
{
    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    /// <summary>Who comes back at once may be faster than the news that he left.</summary>
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);
    static readonly string[] s_lists = ["/proc/net/tcp", "/proc/net/tcp6"];

    readonly SemaphoreSlim _place = new(1);
    readonly Func<IDuplexPipe, Task> _serve;

    public ChatDoor(Func<IDuplexPipe, Task> serve)
    {
        _serve = serve;
        _listener.Start();
        _ = ListenAsync();
    }

    public int Number => ((IPEndPoint)_listener.LocalEndpoint).Port;

    /// <summary>Lets one more in.</summary>
    public void Expect()
    {
        lock (_place)
            if (_place.CurrentCount == 0) _place.Release();
    }

    async Task ListenAsync()
    {
        try
        {
            while (true)
            {
                var client = await _listener.AcceptTcpClientAsync().ConfigureAwait(false);
                if (IsOurs((IPEndPoint)client.Client.RemoteEndPoint!) && await _place.WaitAsync(s_patience).ConfigureAwait(false)) _ = LetInAsync(client);
                else client.Dispose();
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { } // the realm closes
    }

    bool IsOurs(IPEndPoint client)
    {
        if (!OperatingSystem.IsLinux()) return true;
        var own = (IPEndPoint)_listener.LocalEndpoint;
        try
        {
            // A list read while connections come and go may lack one.
            var (his, ours) = (Owner(client, own), Owner(own, new(IPAddress.Any, 0)));
            return his == null || ours == null || his == ours;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return true; } // a hardened system keeps its lists to itself
    }

    /// <summary>Whose socket that is, by the system's lists of all of them. One that speaks both protocols stands in the second.</summary>
    static string? Owner(IPEndPoint at, IPEndPoint to)
    {
        const int from = 1, until = 2, user = 7;
        static string Listed(IPEndPoint end) => $"{BitConverter.ToUInt32(end.Address.GetAddressBytes()):X8}:{end.Port:X4}";
        var (here, there) = (Listed(at), Listed(to));
        return s_lists.Where(File.Exists).SelectMany(File.ReadLines)
            .Select(static line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .FirstOrDefault(socket => socket[from].EndsWith(here, StringComparison.Ordinal) && socket[until].EndsWith(there, StringComparison.Ordinal))?[user];
    }

    async Task LetInAsync(TcpClient client)
    {
        using (client)
        {
            var stream = client.GetStream();
            await _serve(new StreamPipe(PipeReader.Create(stream), PipeWriter.Create(stream))).ConfigureAwait(false);
        }
        Expect();
    }

    public void Dispose() => _listener.Dispose();

    sealed record StreamPipe(PipeReader Input, PipeWriter Output) : IDuplexPipe;
}
