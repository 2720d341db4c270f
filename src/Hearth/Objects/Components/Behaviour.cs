namespace Hearth;

/// <summary>Base of the game's components and of UI graphics, controls and layouts, as against the engine's own parts.</summary>
public abstract class Behaviour : Component
{
}
