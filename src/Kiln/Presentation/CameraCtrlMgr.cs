using Hearth;

namespace zr;

/// <summary>Which camera rig is in use. Not built yet.</summary>
[ScriptVisible]
public class CameraCtrlMgr : Singleton<CameraCtrlMgr>
{
    /// <summary>Whether the player turns the camera freely.</summary>
    public bool IsFreeType() => false;

    public void Reset()
    {
    }
}
