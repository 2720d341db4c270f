namespace zr;

/// <summary>What the clips of a cut-scene ask of the game. Not built yet.</summary>
public partial class TimelinePlayableEmployee : ITimelinePlayableEmployee
{
}
