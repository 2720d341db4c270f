using Hearth;

namespace zr;

/// <summary>Talks with the people of a map.</summary>
[ScriptVisible]
public class DialogManager : Singleton<DialogManager>
{
    public void Reset()
    {
    }
}
