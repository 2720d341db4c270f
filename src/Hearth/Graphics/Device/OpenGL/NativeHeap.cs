using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>The C library's heap, from which a software driver takes megabytes for each frame.</summary>
internal static class NativeHeap
{
    private const int TrimThreshold = -1;
    private const int MapThreshold = -3;
    private const int Megabyte = 1 << 20;

    /// <summary>Keeps freed memory in the process. By default it returns to the system after
    /// each frame, and getting it back page by page can take longer than all the drawing.
    /// Does nothing if the library has no such setting.</summary>
    public static unsafe void KeepFreedMemory()
    {
        if (!NativeLibrary.TryLoad("libc.so.6", out var library) || !NativeLibrary.TryGetExport(library, "mallopt", out var address))
            return;
        var set = (delegate* unmanaged<int, int, int>)address;
        set(TrimThreshold, 96 * Megabyte);
        // Setting either threshold freezes the other, which starts small.
        set(MapThreshold, 16 * Megabyte);
    }
}
