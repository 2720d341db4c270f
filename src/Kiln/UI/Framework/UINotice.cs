using Hearth;

namespace zr;

/// <summary>Short messages that float up and fade.</summary>
[ScriptVisible]
public partial class UINotice : Singleton<UINotice>
{
    public void ShowMessage(string text, bool is_important_msg = false)
    {
    }

    public void Update()
    {
    }

    public void Reset()
    {
    }
}
