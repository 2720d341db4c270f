using Hearth;

namespace zr;

[ScriptVisible]
public class CameraCtrlMgr : Singleton<CameraCtrlMgr>
{
    public bool IsFreeType() => false;
    public void Reset() { }
}
