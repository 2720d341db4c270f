using Hearth;
using KilnEngine;

/// <summary>Frees unused assets each time its object is shown.</summary>
public class UnloadRes : Behaviour
{
    protected override void OnEnabled() => ResourceLoader.Instance?.gc();
}
