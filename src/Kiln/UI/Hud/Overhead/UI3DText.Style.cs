using System.Numerics;
using Hearth;

/// <summary>What a style decides: frames and the life bar. Changes are written back into the style, which the owner shares.</summary>
public partial class UI3DText
{
    /// <summary>The look of a plate.</summary>
    [ScriptVisible]
    public class StyleInfo
    {
        public Vector3 Offset;
        public Vector3 HeadOffset;
        public Vector3 ScreenOffset;
        public Vector3 Scale = Vector3.One;

        /// <summary>Stored but unused, like SpriteWidth, SpriteHeight and TextPos: the frame's picture comes from the template.</summary>
        public string SpritName = "";
        public int SpriteWidth;
        public int SpriteHeight;
        public Vector3 TextPos;
        public Color TextColor = Color.White;

        /// <summary>Shows the frame of an actor that the player may attack.</summary>
        public bool IsShowBg;

        /// <summary>Shows the mark of an actor that may attack the player.</summary>
        public bool IsShowBgPreHead;
        public bool IsShowTeamIcon;
        public Vector3 BgPreHeadOffset;

        /// <summary>Shows the mark of the player who will get a boss's drops.</summary>
        public bool IsShowAffiliationPanel;
        public bool IsShowBar;
        public string HpBarName = "";
        public bool IsEnemyRelation = true;
        public bool LayoutIsVisiable = true;
    }

    private static readonly Vector3 _markBesideFrame = new(-42.85f, 10.43999f, 0);
    private static readonly Vector3 _markBesideName = new(-6.7f, 10.43999f, 0);
    private static readonly Vector3 _teamBesideFrame = new(100, 3, 0);
    private static readonly Vector3 _teamBesideName = new(60, 3, 0);

    private StyleInfo? _style;
    private Image? _frame;
    private Image? _frontMark;
    private Transform? _affiliation;
    private UIPlayerHpBar? _lifeBar;
    private Image? _lifeFill;

    /// <summary>Stored but unused.</summary>
    public string SpritName { get; set; } = "";

    /// <summary>Always null: a plate has no picture of its own.</summary>
    public Image? Sprite => null;

    public bool ShowBGSprite
    {
        get => _frame?.SceneObject.ActiveSelf ?? false;
        set
        {
            SwitchFrame(value);
            _style?.IsShowBg = value;
        }
    }

    public bool ShowPreBGSprite
    {
        get => _frontMark?.SceneObject.ActiveSelf ?? false;
        set
        {
            _frontMark.SetShown(value);
            _style?.IsShowBgPreHead = value;
        }
    }

    public Vector3 BgPreHeadOffset
    {
        set => _style?.BgPreHeadOffset = value;
    }

    public bool IsShowAffiliationPanel
    {
        set
        {
            _affiliation.SetShown(value);
            _style?.IsShowAffiliationPanel = value;
        }
    }

    public bool IsShowBar
    {
        set
        {
            _lifeBar.SetShown(value);
            _style?.IsShowBar = value;
        }
    }

    public string HpBarName
    {
        set
        {
            if (_frame.IsAlive())
                _lifeFill?.Sprite = LoadSprite(value);
            _style?.HpBarName = value;
        }
    }

    public void ResetStyleInfo(StyleInfo? info, Actor? owner)
    {
        _style = info;
        if (info is null)
            return;
        (Offset, HeadOffset, ScreenOffset, Scale) = (info.Offset, info.HeadOffset, info.ScreenOffset, info.Scale);
        SpritName = info.SpritName;
        TextColor = info.TextColor;
        ShowBGSprite = info.IsShowBg;
        ShowPreBGSprite = info.IsShowBgPreHead;
        IsShowAffiliationPanel = info.IsShowAffiliationPanel;
        IsShowBar = info.IsShowBar;
        HpBarName = info.HpBarName;
        SetLayoutVisiable(info.LayoutIsVisiable);
        SetActor(owner);
        SetRobotTag(owner);
        SetNameLabelActive(owner is not { IsShowBossBubble: true });
    }

    public void SetLayoutVisiable(bool visible)
    {
        _style?.LayoutIsVisiable = visible;
        _rows.SetShown(visible);
    }

    /// <summary>Sets the actor whose life the bar shows, and whose figure the plate waits for.</summary>
    public void SetActor(Actor? owner)
    {
        _actor = owner;
        _lifeBar?.SetTargetActor(owner);
    }

    /// <summary>Shows or hides the frame and the mark without changing the style.</summary>
    public void ShowFrame(bool isShow, bool showPreBGSprite)
    {
        if (!_frame.IsAlive())
            return;
        SwitchFrame(isShow);
        _frontMark.SetShown(showPreBGSprite);
    }

    public void SetBGSprite(string name) => _frame?.Sprite = LoadSprite(name);

    public void SetBGMaterial(string name) => _frame?.Material = Window!.LoadMaterial(name)!;

    private void FindStyledParts()
    {
        _frame = Trans.FindPart<Image>("BGSprite");
        _frontMark = Trans.FindPart<Image>("PreBGSprite");
        _affiliation = Trans.FindPart("AffiliationPanel");
        _lifeBar = FindHidden<Transform>("PlayerHpBar")?.SceneObject.GetOrAddComponent<UIPlayerHpBar>();
        _lifeFill = _lifeBar?.Transform.Find("Foreground/Fill Area/Fill")?.GetComponent<Image>();
        _frame.SetShown(_style is { IsShowBg: true });
        _frontMark.SetShown(_style is { IsShowBgPreHead: true });
        _teamIcon.SetShown(_style is { IsShowTeamIcon: true });
        _affiliation.SetShown(_style is { IsShowAffiliationPanel: true });
    }

    /// <summary>Shows or hides the frame; the marks beside the name make room for it.</summary>
    private void SwitchFrame(bool isShown)
    {
        if (!_frame.IsAlive())
            return;
        _frame.SetShown(isShown);
        _frontMark?.Rect.AnchoredPosition3D = isShown ? _markBesideFrame : _markBesideName;
        _teamIcon?.Transform.Parent?.Rect?.AnchoredPosition3D = isShown ? _teamBesideFrame : _teamBesideName;
    }
}
