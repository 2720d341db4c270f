using zr;

namespace Kiln.Tests.Config;

/// <summary>An actor's attribute that is only its value.</summary>
internal sealed class PlainAttribute : IActorAttribute
{
    public uint Id { get; set; }

    public long Value { get; set; }
}
