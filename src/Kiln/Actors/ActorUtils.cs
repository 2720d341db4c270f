using Hearth;

namespace zr;

/// <summary>Small operations on texts and resources of actors.</summary>
[ScriptVisible]
public partial class ActorUtils : Singleton<ActorUtils>
{
    /// <summary>Drops the zeros at the end of a number's fraction.</summary>
    public string TrimFloatStr(string text)
    {
        text = text.TrimEnd('0');
        return text.EndsWith('.') ? text[..^1] : text;
    }
}
