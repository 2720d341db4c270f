using System.Globalization;
using Hearth;

namespace zr.ui.wui;

/// <summary>What the two role windows have in common until roles can be chosen and created: the number of roles, and the way out.</summary>
public abstract class ActorListWindow : UIBaseWindow
{
    private Button _exitButton = null!;
    private Label _count = null!;

    public override void InitUI()
    {
        base.InitUI();
        _count = FindChild<Label>("RoleCountText")!;
        _exitButton = FindChild<Button>("ExitButton")!;
        _exitButton.Clicked.Add(OnClickExit);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        UIManager.Instance.ShowLoadingBK(false);
        _count.Text = Game.Instance.CharacterList.Count.ToString(CultureInfo.InvariantCulture);
    }

    public override void UnInitUI()
    {
        base.UnInitUI();
        _exitButton.Clicked.RemoveAll();
    }

    public void OnClickExit() => PQOSManager.getOSBridge().logout();
}
