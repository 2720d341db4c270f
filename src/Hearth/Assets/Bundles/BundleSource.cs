using Microsoft.Win32.SafeHandles;

namespace Hearth;

/// <summary>A source of a bundle's bytes, readable from any thread.</summary>
internal abstract class BundleSource : IDisposable
{
    public abstract long Length { get; }

    public abstract ReadOnlyMemory<byte> Read(long offset, int length);

    public virtual void Dispose()
    {
    }
}

/// <summary>A bundle in memory; reading copies nothing.</summary>
internal sealed class MemoryBundleSource(ReadOnlyMemory<byte> bytes) : BundleSource
{
    public override long Length => bytes.Length;

    public override ReadOnlyMemory<byte> Read(long offset, int length) => bytes.Slice((int)offset, length);
}

/// <summary>A bundle in a file, starting at a byte offset. The open file may be replaced or deleted.</summary>
internal sealed class FileBundleSource : BundleSource
{
    private readonly SafeFileHandle _file;
    private readonly long _start;

    public FileBundleSource(string path, long start)
    {
        _file = File.OpenHandle(path, share: FileShare.ReadWrite | FileShare.Delete);
        _start = start;
        Length = RandomAccess.GetLength(_file) - start;
    }

    public override long Length { get; }

    public override ReadOnlyMemory<byte> Read(long offset, int length)
    {
        var bytes = GC.AllocateUninitializedArray<byte>(length);
        var done = 0;
        while (done < length)
        {
            var count = RandomAccess.Read(_file, bytes.AsSpan(done), _start + offset + done);
            if (count == 0)
                throw new InvalidDataException("the file has become shorter");
            done += count;
        }
        return bytes;
    }

    public override void Dispose() => _file.Dispose();
}
