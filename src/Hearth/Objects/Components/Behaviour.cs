namespace Hearth;

/// <summary>Base of the game's components, and of interface graphics, controls and layouts.</summary>
public abstract class Behaviour : Component
{
}
