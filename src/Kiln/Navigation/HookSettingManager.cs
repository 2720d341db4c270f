using Hearth;

namespace zr;

/// <summary>The player's settings for fighting alone. Not built yet.</summary>
[ScriptVisible]
public class HookSettingManager : Singleton<HookSettingManager>
{
    public bool AutoPickDrop { get; set; }

    public void Update()
    {
    }

    public void Reset()
    {
    }

    public void UpdateAutoBuyDrugGoodsId()
    {
    }

    public void RegisterMessages()
    {
    }
}
