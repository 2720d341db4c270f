using Hearth;

/// <summary>The developers' window in the game. Not built yet.</summary>
public partial class DebugWindow : Behaviour
{
}
