using Hearth;

namespace zr;

/// <summary>Voice messages.</summary>
[ScriptVisible]
public partial class VoiceManager : Singleton<VoiceManager>
{
    public void Init()
    {
    }

    public void Update()
    {
    }
}
