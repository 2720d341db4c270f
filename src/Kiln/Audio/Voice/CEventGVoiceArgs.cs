using Hearth;

namespace zr;

/// <summary>A voice message that is ready to be sent, or that has been played.</summary>
[ScriptVisible]
public class CEventGVoiceArgs(string fileID, string result, uint time) : CEventBaseArgs
{
    public string FileID => fileID;

    /// <summary>The transcript; may be empty.</summary>
    public string Result => result;

    /// <summary>Whole seconds, at least 1; 0 after playing.</summary>
    public uint Time => time;
}
