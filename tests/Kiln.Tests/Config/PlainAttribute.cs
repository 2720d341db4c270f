using zr;

namespace Kiln.Tests.Config;

/// <summary>An actor's attribute with an id and a value, and nothing else.</summary>
internal sealed class PlainAttribute : IActorAttribute
{
    public uint Id { get; set; }

    public long Value { get; set; }
}
