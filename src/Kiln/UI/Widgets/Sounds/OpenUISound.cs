using Hearth;

/// <summary>The sound that a window plays whenever it is shown.</summary>
[ScriptVisible]
public class OpenUISound : Behaviour
{
    [Stored] public Sound? audioClip;
}
