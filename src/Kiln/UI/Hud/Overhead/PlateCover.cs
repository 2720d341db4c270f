using Hearth;

namespace Kiln;

/// <summary>Marks a card or button that lies over the world. Name plates that it would cover, or cut, are hidden.</summary>
public sealed class PlateCover : Behaviour
{
    static PlateCover() => Singletons.Register(Shown.Clear);

    internal static List<PlateCover> Shown { get; } = [];

    protected override void OnEnabled() => Shown.Add(this);

    protected override void OnDisabled() => Shown.Remove(this);
}
