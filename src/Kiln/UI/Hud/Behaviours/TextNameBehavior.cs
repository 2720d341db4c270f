using System.Globalization;
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Owns an actor's name plate: keeps its content until the plate is needed, and hides what the instance hides.</summary>
[ScriptVisible]
public class TextNameBehavior(Actor owner) : HeadBehavior(owner)
{
    /// <summary>The rows of the plate besides the name.</summary>
    public class TextNameStruct
    {
        public string GuildNameText = "";
        public string MateNameText = "";
        public string HangUpText = "";
        public uint Honor;
        public uint Title;
    }

    private readonly TextNameStruct _rows = new();
    private bool _isActive;
    private Transform? _head;
    private Vector3 _headOffset;

    /// <summary>The plate; null before the first activation.</summary>
    public UI3DText? NameComponent
    {
        get => field.IsAlive() ? field : null;
        private set;
    }

    /// <summary>The plate's look, in an object that the actor and the plate share.</summary>
    public UI3DText.StyleInfo? DataStyleInfo { get; private set; }

    public string NameText
    {
        get;
        set
        {
            field = value;
            NameComponent?.Text = value;
        }
    } = "";

    public Color NameColor
    {
        set => NameComponent?.TextColor = value;
    }

    public Vector3 HeadOffset
    {
        get => _headOffset;
        set
        {
            _headOffset = value;
            NameComponent?.HeadOffset = value;
            DataStyleInfo?.HeadOffset = value;
        }
    }

    private static DBInstanceTypeControl.InstanceTypeInfo? Rules => InstanceManager.Instance.Rules;

    public override void UnInitBehaviors()
    {
        base.UnInitBehaviors();
        EngineObject.Destroy(NameComponent);
        (NameComponent, _isActive) = (null, false);
    }

    public override void EnableBehaviors(bool enable) => NameComponent?.Enabled = enable;

    public override void OnAfterCreate(CEventBaseArgs? args)
    {
        _head = mOwner?.GetModelParent()?.Transform;
        HeadOffset = HeadTop;
    }

    /// <summary>Adapts the plate to the new model's height. One over a rider's head stays there, since the model is his mount.</summary>
    public override void OnModelChange(CEventBaseArgs? args)
    {
        if (_head == mOwner?.transform)
            HeadOffset = HeadTop;
    }

    /// <summary>Creates the plate; later calls do nothing.</summary>
    public void Active(SceneObject? bind_object)
    {
        if (_isActive || !bind_object.IsAlive())
            return;
        _isActive = true;
        Start(bind_object);
    }

    /// <summary>Creates the plate and fills it with everything kept so far, except the partner's name.</summary>
    public void Start(SceneObject bind_object)
    {
        var plate = NameComponent ??= bind_object.AddComponent<UI3DText>();
        if (DataStyleInfo is not null)
            plate.ResetStyleInfo(DataStyleInfo, null);
        if (_head.IsAlive())
            plate.SetHeadTrans(_head);
        plate.HeadOffset = _headOffset;
        plate.Text = NameText;
        plate.SetNameLabelActive(mOwner is not { IsShowBossBubble: true });
        plate.SetActor(mOwner);
        SetGuildName(_rows.GuildNameText);
        SetHangUp(_rows.HangUpText);
        SetHonor(_rows.Honor);
        SetTitle(_rows.Title);
        if (Rules is { m_HideHpBar: true })
            HideHpBar();
        if (Rules is { m_HideCamp: true })
            HideCamp();
    }

    /// <summary>Empties only the label; the name is kept.</summary>
    public void ClearNameText() => NameComponent?.TextLabel?.Text = "";

    public void UpdateHeadTrans(Transform? trans)
    {
        _head = trans;
        NameComponent?.SetHeadTrans(trans);
    }

    public void SetHeadTrans(Transform? trans, Vector3 offset)
    {
        UpdateHeadTrans(trans);
        HeadOffset = offset;
    }

    public void SetGuildName(string text)
    {
        _rows.GuildNameText = text;
        NameComponent?.GuildNameTextLabel = Rules is { m_hide_guild: true } ? "" : text;
    }

    public void SetMateName(string text)
    {
        _rows.MateNameText = text;
        NameComponent?.MateNameTextLabel = string.IsNullOrEmpty(text) || Rules is { m_hide_mate: true }
            ? ""
            : string.Format(CultureInfo.InvariantCulture, TextHelper.GetConstText("MATE_TITLE_NAME"), text);
    }

    public void SetHangUp(string text)
    {
        _rows.HangUpText = text;
        NameComponent?.HangUpTextLabel = text;
    }

    public void SetHonor(uint id)
    {
        _rows.Honor = id;
        NameComponent?.Honor = id;
    }

    public void SetTitle(uint id)
    {
        _rows.Title = id;
        NameComponent?.Title = id;
        if (mOwner?.mVisibleCtrl is { VisibleMode: not EVisibleMode.Visible })
            SetTitleVisible(false);
    }

    public void SetTitleVisible(bool visible) => NameComponent?.SetTitleActive(visible && _rows.Title != 0);

    public void SetStyle(UI3DText.StyleInfo? style)
    {
        DataStyleInfo = style;
        RefreshStyle();
    }

    /// <summary>Applies the style to the plate. What the instance hides is switched off in the style itself, for good.</summary>
    public void RefreshStyle()
    {
        if (NameComponent is not { } plate || DataStyleInfo is not { } style)
            return;
        if (Rules is { m_HideHpBar: true })
            style.IsShowBar = false;
        if (Rules is { m_HideCamp: true })
            style.IsShowBg = style.IsShowBgPreHead = false;
        plate.ResetStyleInfo(style, mOwner);
    }

    public void HideHpBar() => NameComponent?.IsShowBar = false;

    public void HideCamp() => NameComponent?.ShowFrame(false, false);

    /// <summary>False if there is no plate; the text is not kept for a later one.</summary>
    public bool ShowDialogBubble(string text, float time) => NameComponent?.SetDialogBubbleText(text, time) ?? false;

    public void ShowTeamIcon(string spriteName, bool isShow) => NameComponent?.ShowTeamIcon(spriteName, isShow);

    public void ShowPeakTeamIcon(bool isShow) => NameComponent?.ShowPeakTeamIcon(isShow);

    public void ShowBossHelpIcon(bool isShow) => NameComponent?.ShowBossHelpIcon(isShow);

    public void SetLayoutVisiable(bool visible) => NameComponent?.SetLayoutVisiable(visible);

    public void SetBlueDiamond(uint diamondType, uint isYear, uint level) => NameComponent?.SetBlueDiamond(diamondType, isYear, level);

    public void ShowEscortSign(string? imgName) => NameComponent?.EscortSign = imgName;
}
