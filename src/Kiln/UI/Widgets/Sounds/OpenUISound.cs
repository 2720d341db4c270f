using Hearth;

/// <summary>The sound that its window makes whenever it is shown.</summary>
[ScriptVisible]
public class OpenUISound : Behaviour
{
    [Stored] public Sound? audioClip;
}
