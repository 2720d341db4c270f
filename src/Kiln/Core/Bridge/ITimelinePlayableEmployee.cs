/// <summary>What the clips of a cut-scene ask of the game.</summary>
public interface ITimelinePlayableEmployee
{
}
