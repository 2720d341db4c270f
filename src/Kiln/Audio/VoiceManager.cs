namespace zr;

/// <summary>Voice messages.</summary>
public partial class VoiceManager : Singleton<VoiceManager>
{
    public void Init()
    {
    }

    public void Update()
    {
    }
}
