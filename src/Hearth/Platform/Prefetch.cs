using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;

namespace Hearth;

/// <summary>Loads objects into the processor's cache ahead of time. Otherwise, a loop over a
/// crowd spends most of its time waiting for memory.</summary>
public static class Prefetch
{
    /// <summary>How many list entries ahead to load.</summary>
    public const int Lead = 6;

    private const int Line = 64;

    /// <summary>Loads an object's first cache lines. This is only a hint, so null, small or moved objects do no harm.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static unsafe void Of(object? item, bool isLarge = false)
    {
        if (!Sse.IsSupported)
            return;
        var start = (byte*)Unsafe.As<object?, nint>(ref item);
        Sse.Prefetch0(start);
        Sse.Prefetch0(start + Line);
        Sse.Prefetch0(start + 2 * Line);
        if (!isLarge)
            return;
        Sse.Prefetch0(start + 3 * Line);
        Sse.Prefetch0(start + 4 * Line);
    }
}
