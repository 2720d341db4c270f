using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;

namespace Hearth;

/// <summary>Asks the processor for an object ahead of its turn. A loop over a crowd otherwise spends most of its time waiting for memory.</summary>
internal static class Prefetch
{
    /// <summary>Places of a list that give the memory time enough.</summary>
    public const int Lead = 6;

    private const int Line = 64;

    /// <summary>Its first three cache lines. Only a hint, so it does no harm when the object is none, smaller or has moved.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static unsafe void Of(object? item)
    {
        if (!Sse.IsSupported)
            return;
        var start = (byte*)Unsafe.As<object?, nint>(ref item);
        Sse.Prefetch0(start);
        Sse.Prefetch0(start + Line);
        Sse.Prefetch0(start + 2 * Line);
    }
}
