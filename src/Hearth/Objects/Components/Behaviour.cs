namespace Hearth;

/// <summary>Base of the game's components, and of some of the engine's.</summary>
public abstract class Behaviour : Component
{
}
