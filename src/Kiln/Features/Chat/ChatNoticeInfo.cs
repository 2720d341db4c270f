using Hearth;

namespace zr;

/// <summary>A notice that the chat repeats. Only the scripts read and write it.</summary>
[ScriptVisible]
public class ChatNoticeInfo
{
    public string Content { get; set; } = "";

    public uint PlayCount { get; set; }

    public uint PlayInterval { get; set; }

    public uint Id { get; set; }

    public uint PlayedTimes { get; set; }

    public uint TimeCounter { get; set; }
}
