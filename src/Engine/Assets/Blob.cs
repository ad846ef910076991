namespace Engine.Assets;

/// <summary>A piece of a file that is read when it is needed. No file stays open, so an update can replace it.</summary>
public readonly record struct Blob(string File, long Offset, int Length)
{
    public static Blob Whole(string file) => new(file, 0, checked((int)new FileInfo(file).Length));

    public Blob Part(long offset, int length) => offset >= 0 && length >= 0 && offset + length <= Length
        ? new Blob(File, Offset + offset, length)
        : throw new InvalidDataException($"{File} is cut short");

    public byte[] Read()
    {
        var bytes = GC.AllocateUninitializedArray<byte>(Length);
        Read(0, bytes);
        return bytes;
    }

    public void Read(int start, Span<byte> into)
    {
        using var handle = System.IO.File.OpenHandle(File, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        for (var done = 0; done < into.Length;)
        {
            var got = RandomAccess.Read(handle, into[done..], Offset + start + done);
            if (got == 0) throw new InvalidDataException($"{File} is cut short");
            done += got;
        }
    }
}
