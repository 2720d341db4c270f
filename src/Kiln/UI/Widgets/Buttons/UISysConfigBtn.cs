using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>The button of one system on the main display: hidden, locked, open or folded away.</summary>
[ScriptVisible]
public class UISysConfigBtn : Behaviour
{
    /// <summary>The states of the button.</summary>
    [ScriptVisible]
    public enum SysState
    {
        NotOpen = 0,
        NotOpenLock = 1,

        /// <summary>The button takes its place in the row, but is still invisible.</summary>
        OpenHideBtn = 2,
        Open = 3,
        FoldHideBtn = 4,
    }

    /// <summary>Whether the button stays when its area is folded.</summary>
    [ScriptVisible]
    public enum FixType
    {
        NOT_FIX = 0,
        FIX = 1,
        FIX_WHEN_REDPOINT = 2,
    }

    public delegate void ClickSysBtnCallBack(object?[]? param);

    /// <summary>The name of copies of the shared red point.</summary>
    public static string RED_POINT_NAME = "RedPoint(Clone)";

    /// <summary>Also the key of the button's red point.</summary>
    public uint UIMainBtnId;

    /// <summary>Position within its area, from 1.</summary>
    public uint m_SortIndex;
    public uint m_SubPos = 1;
    public FixType m_FixedPos = FixType.FIX;
    public string nameTitle = "";
    [Stored] public Label? NameText;
    [Stored] public Button? Btn;
    [Stored] public Image? Icon;
    [Stored] public SceneObject? Lock;
    [Stored] public SceneObject? BgImage;

    /// <summary>The button's two forms; <see cref="mIsMul"/> chooses one.</summary>
    [Stored] public SceneObject? SysBtn;
    [Stored] public SceneObject? MulSysBtn;
    public uint mIsMul;
    public SysState CurrentState;

    /// <summary>Passed to the callback on a click.</summary>
    public object?[]? Param;
    public ClickSysBtnCallBack? ClickBack;

    /// <summary>False while the folded area hides the button: if its system opens then, neither form is shown.</summary>
    public bool IsDynamicShow { get; set; }

    private static IComponentEmployee? Game => AssemblyBridge.Instance.ComponentEmployer;

    /// <summary>Sets the button's data without applying a state.</summary>
    public void Init(
        uint uimainId, uint sort_index, uint sub_pos, uint fixed_pos, bool show_bg, string title, Sprite? sprite,
        ClickSysBtnCallBack? callBack, uint isMul, object?[]? config)
    {
        (UIMainBtnId, m_SortIndex, m_SubPos, m_FixedPos) = (uimainId, sort_index, sub_pos, (FixType)fixed_pos);
        (nameTitle, Param, ClickBack, mIsMul) = (title, config, callBack, isMul);
        WriteCaption(title);
        if (sprite is not null)
            Icon?.Sprite = sprite;
        BgImage.SetShown(show_bg);
        IsDynamicShow = m_FixedPos == FixType.FIX || m_FixedPos == FixType.FIX_WHEN_REDPOINT && IsRedPointShow();
        MulSysBtn.SetShown(isMul != 0);
        SysBtn.SetShown(isMul == 0);
    }

    public void SetSysBtnState(SysState state)
    {
        CurrentState = state;
        if (!Enum.IsDefined(state))
            return;
        this.SetShown(state is not (SysState.NotOpen or SysState.FoldHideBtn));
        IsLock(state == SysState.NotOpenLock || state == SysState.FoldHideBtn && Game?.IsSysBtnShowLock(UIMainBtnId) == true);
        var hasForm = state is SysState.NotOpenLock or SysState.Open;
        if (hasForm && !IsDynamicShow)
            return;
        MulSysBtn.SetShown(hasForm && mIsMul == 1);
        Btn.SetShown(hasForm && mIsMul != 1);
        if (state == SysState.FoldHideBtn)
            ResetAlpha();
    }

    /// <summary>Shows the button as locked or unlocked.</summary>
    public void IsLock(bool active)
    {
        Lock.SetShown(active);
        if (Icon.IsAlive())
            Game?.SetGrey(Icon.SceneObject, active);
        if (BgImage.IsAlive())
            Game?.SetGrey(BgImage, active);
        WriteCaption(active ? $"<color=#c0c0c0>{nameTitle}</color>" : nameTitle);
    }

    public SceneObject? GetSysbtnObj() => mIsMul == 1 ? MulSysBtn : SysBtn;

    public bool IsRedPointShow() => Game?.GetRedPointVisible(UIMainBtnId) ?? false;

    public void ResetIconRotation() => Icon?.Transform.LocalRotation = Quaternion.Identity;

    public void EnableIcon(bool enable) => Icon.SetShown(enable);

    public void ResetAlpha() => Btn?.GetComponent<TweenAlpha>()?.value = 1;

    protected override void OnCreated() => Btn?.Clicked.Add(() => ClickBack?.Invoke(Param));

    protected override void OnDestroyed() => Btn?.Clicked.RemoveAll();

    private void WriteCaption(string text)
    {
        if (!string.IsNullOrEmpty(nameTitle))
            NameText?.Text = text;
    }
}
