using System.Buffers;
using System.Buffers.Binary;
using System.IO.Pipelines;
using Engine;

namespace Realm;

/// <summary>One connection: cuts the incoming bytes into frames and sends frames out, over a socket or over memory.</summary>
sealed class Link(IDuplexPipe pipe)
{
    /// <summary>No request comes near this; a longer frame is a mistake or an attack.</summary>
    const int LongestRequest = 1 << 20;
    const int MostUnread = 32 << 20;

    readonly Queue<byte[]> _out = new();
    readonly TaskCompletionSource _ended = new();
    int _unread;
    bool _sending, _closed;

    /// <summary>Hands over one body at a time; the next is read when the returned task ends.</summary>
    public async Task ReadAsync(Func<byte[], Task> received)
    {
        var why = "closed by the client";
        try
        {
            while (true)
            {
                var result = await pipe.Input.ReadAsync().ConfigureAwait(false);
                var buffer = result.Buffer;
                while (TryCut(ref buffer, out var body)) await received(body).ConfigureAwait(false);
                pipe.Input.AdvanceTo(buffer.Start, buffer.End);
                if (result.IsCompleted || result.IsCanceled) break;
            }
        }
        catch (Exception e) when (e is IOException or InvalidDataException or OperationCanceledException or InvalidOperationException) { why = e.Message; }
        Log.Info($"realm: connection ends: {why}");
        Close();
        await _ended.Task.ConfigureAwait(false);
        await pipe.Input.CompleteAsync().ConfigureAwait(false);
    }

    static bool TryCut(ref ReadOnlySequence<byte> buffer, out byte[] body)
    {
        body = [];
        if (buffer.Length < 4) return false;
        Span<byte> head = stackalloc byte[4];
        buffer.Slice(0, 4).CopyTo(head);
        var length = BinaryPrimitives.ReadInt32BigEndian(head);
        if (length is < 0 or > LongestRequest) throw new InvalidDataException($"a frame of {length} bytes is announced");
        if (buffer.Length - 4 < length) return false;
        body = buffer.Slice(4, length).ToArray();
        buffer = buffer.Slice(4 + length);
        return true;
    }

    /// <summary>Queues bytes and returns at once; a client that never reads is dropped.</summary>
    public void Send(byte[] bytes)
    {
        lock (_out)
        {
            if (_closed) return;
            _out.Enqueue(bytes);
            _unread += bytes.Length;
            if (_unread > MostUnread)
            {
                _closed = true;
                pipe.Output.CancelPendingFlush();
            }
            if (_sending) return;
            _sending = true;
        }
        _ = PumpAsync();
    }

    async Task PumpAsync()
    {
        try
        {
            while (true)
            {
                byte[]? next;
                lock (_out)
                {
                    if (!_out.TryDequeue(out next))
                    {
                        _sending = false;
                        if (!_closed) return;
                        break;
                    }
                    _unread -= next.Length;
                }
                var flushed = await pipe.Output.WriteAsync(next).ConfigureAwait(false);
                if (flushed.IsCompleted || flushed.IsCanceled) break;
            }
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or OperationCanceledException)
        {
            Log.Info($"realm: a send failed: {e.Message}");
        }
        await EndAsync().ConfigureAwait(false);
    }

    /// <summary>Ends the connection after what is queued has left.</summary>
    public void Close()
    {
        lock (_out)
        {
            if (_closed) return;
            _closed = true;
            if (_sending) return;
        }
        _ = EndAsync();
    }

    async Task EndAsync()
    {
        lock (_out)
        {
            _closed = true;
            _out.Clear();
        }
        pipe.Input.CancelPendingRead();
        await pipe.Output.CompleteAsync().ConfigureAwait(false);
        _ended.TrySetResult();
    }
}
