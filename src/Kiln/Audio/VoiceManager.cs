using Hearth;

namespace zr;

/// <summary>Voice messages. Not built yet.</summary>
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
