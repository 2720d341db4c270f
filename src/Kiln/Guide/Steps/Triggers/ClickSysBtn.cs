using System.Globalization;
using Hearth;
using zr;

namespace Guide.Trigger;

/// <summary>A click on the button of a system on the main display.</summary>
[ScriptVisible]
public sealed class ClickSysBtn : ITrigger
{
    public uint SysId;

    public ClickSysBtn(int type, string param) : base(type) => Init(param);

    public override void Init(string param) => SysId = uint.Parse(param, CultureInfo.InvariantCulture);

    /// <summary>If the button is not visible, the step counts as started but shows nothing.</summary>
    public override bool TryToStartUp()
    {
        if (!IsMainUIReady() || SystemButtons.Find(SysId) is not { } button)
            return false;
        if (!Guides.IsWidgetVisible(button))
            return true;

        Parent?.PrepareModel();
        SysConfigManager.Instance.AutoExpandLeft = false;
        Parent?.GuideClick(button);
        return true;
    }

    public override void Finish()
    {
        base.Finish();
        SysConfigManager.Instance.AutoExpandLeft = true;
    }
}
