using System.IO.Pipelines;

namespace Realm;

/// <summary>
/// A connection inside one process, without socket or thread: what one side writes, the other has read before the write returns.
/// </summary>
sealed class MemoryLink : IDuplexPipe
{
    static readonly PipeOptions s_options =
        new(readerScheduler: PipeScheduler.Inline, writerScheduler: PipeScheduler.Inline, pauseWriterThreshold: 0, useSynchronizationContext: false);

    readonly Pipe _up = new(s_options), _down = new(s_options);

    public PipeReader Input => _up.Reader;
    public PipeWriter Output => _down.Writer;

    /// <summary>The client's end.</summary>
    public Stream Open() => new DuplexStream(_down.Reader.AsStream(), _up.Writer.AsStream());
}

/// <summary>Reads from one stream and writes to another.</summary>
public sealed class DuplexStream(Stream down, Stream up) : Stream
{
    public override bool CanRead => true;
    public override bool CanWrite => true;
    public override bool CanSeek => false;
    public override long Length => throw new NotSupportedException();
    public override long Position { get => throw new NotSupportedException(); set => throw new NotSupportedException(); }
    public override int Read(byte[] buffer, int offset, int count) => down.Read(buffer, offset, count);
    public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancel = default) => down.ReadAsync(buffer, cancel);
    public override Task<int> ReadAsync(byte[] buffer, int offset, int count, CancellationToken cancel) =>
        down.ReadAsync(buffer, offset, count, cancel);
    public override void Write(byte[] buffer, int offset, int count) => up.Write(buffer, offset, count);
    public override ValueTask WriteAsync(ReadOnlyMemory<byte> buffer, CancellationToken cancel = default) => up.WriteAsync(buffer, cancel);
    public override Task WriteAsync(byte[] buffer, int offset, int count, CancellationToken cancel) =>
        up.WriteAsync(buffer, offset, count, cancel);
    public override void Flush() { }
    public override Task FlushAsync(CancellationToken cancel) => Task.CompletedTask;
    public override long Seek(long offset, SeekOrigin origin) => throw new NotSupportedException();
    public override void SetLength(long value) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (!disposing) return;
        up.Dispose();
        down.Dispose();
    }
}
