using Hearth;

namespace zr;

/// <summary>Talks with the people of a map. Not built yet.</summary>
[ScriptVisible]
public class DialogManager : Singleton<DialogManager>
{
    public void Reset()
    {
    }
}
