using Hearth;

/// <summary>The developers' window in the game.</summary>
public partial class DebugWindow : Behaviour
{
}
