/*
 * Looks up the pictures, gather bar and button of a rented plate, and switches them for the owner.
 * FindMarks runs inside Init and must come before FindStyledParts, which sets the team icon again
 * from the style. After that the setters act on the found parts directly and keep no copy of the
 * values they are given.
 */
using System.Numerics;
using Hearth;
using zr;

/// <summary>The small pictures of a plate, and its button.</summary>
public partial class UI3DText
{
    /// <summary>Shows how much is left of a thing that players gather; hidden on all other plates.</summary>
    public Slider? mCollectionBar;

    private Transform? _robotTag;
    private Image? _title;
    private Image? _teamIcon;
    private Image? _peakTeamIcon;
    private Image? _bossHelpIcon;
    private Image? _escortSign;
    private Transform? _diamondBadge;
    private Image? _diamond;
    private Image? _yearCard;
    private Button? _button;

    /// <summary>
    /// Looked up at each read. This is the child picture, not the image on the button itself, which
    /// SetButtonStyle changes.
    /// </summary>
    public Image? ButtonImage => _button?.Transform.Find("Image")?.GetComponent<Image>();

    /// <summary>A title without a picture is hidden.</summary>
    public uint Title
    {
        set => ShowSign(_title, DBManager.Instance.GetDB<DBTitle>()?.GetTitleIcon(value));
    }

    /// <summary>Name of the sign's sprite; null hides the sign.</summary>
    public string? EscortSign
    {
        set => ShowSign(_escortSign, value);
    }

    public void SetTitleActive(bool active) => _title.SetShown(active);

    public void ShowPeakTeamIcon(bool isShow) => _peakTeamIcon.SetShown(isShow);

    public void ShowBossHelpIcon(bool isShow) => _bossHelpIcon.SetShown(isShow);

    /// <summary>Marks players controlled by the server, unless the instance hides that.</summary>
    public void SetRobotTag(Actor? actor)
    {
        // Without an actor the tag keeps its state; ResetStyleInfo may pass null here.
        if (actor is null)
            return;
        // A non-zero real_obj_idx wins: 0 and 7 give 7, while 5 and 7 give 5.
        var id = actor.UID.real_obj_idx != 0 ? actor.UID.real_obj_idx : actor.UID.obj_idx;
        // If there is no InstanceInfo, the pattern does not match and a robot is still tagged.
        _robotTag.SetShown(InstanceManager.Instance.InstanceInfo is not { mForceHideHelpTag: true } && ActorHelper.IsRobotPlayer(id));
    }

    public void ShowTeamIcon(string spriteName, bool isShow)
    {
        if (!_teamIcon.IsAlive() || InstanceManager.Instance.InstanceInfo is null)
            return;
        _teamIcon.SetPicture(LoadSprite(spriteName));
        // The picture is set even when the icon ends up hidden. Rules with m_HideTeam override
        // isShow; absent rules hide nothing.
        _teamIcon.SetShown(isShow && InstanceManager.Instance.Rules is not { m_HideTeam: true });
    }

    /// <summary>Shows a paying member's badge, which exists in only one edition; false if it is not shown.</summary>
    public bool SetBlueDiamond(uint diamondType, uint isYear, uint level)
    {
        if (Const.PCReleaseChannel != PCReleaseChannelType.QQGame || !_diamond.IsAlive() || !_yearCard.IsAlive())
            return false;
        var icon = DBManager.Instance.GetDB<DBBlueDiamond>()?.GetDiamondIcon(diamondType, level) ?? "";
        // The diamond is a part of this panel, so the panel has to be switched along with it.
        _diamondBadge.SetShown(icon != "");
        if (icon == "")
            return false;
        _diamond.SetShown(true);
        _diamond.SetPicture(LoadSprite(icon));
        // The card is looked up apart from the badge panel and so is switched by itself; only the
        // value 1 shows it.
        _yearCard.SetShown(isYear == 1);
        if (isYear == 1)
            _yearCard.SetPicture(LoadSprite(GameConstHelper.GetString("GAME_QQ_BLUE_DIAMOND_YEAR_CARD_ICON")));
        return true;
    }

    public void ShowButton(bool isShow) => _button.SetShown(isShow);

    /// <summary>Shows the button, and makes the action its only listener.</summary>
    public void SetClickCallback(Action action)
    {
        ShowButton(true);
        // FindMarks hides a pooled button but leaves its listeners, so without this an earlier
        // action would run beside the new one.
        _button?.Clicked.RemoveAll();
        _button?.Clicked.Add(action);
    }

    public void SetButtonStyle(
        string? buttonSpriteName, string buttonText, int buttonTextFontSize, Color buttonTextColor, Vector3 buttonTextOffset)
    {
        if (_button?.GetComponent<Image>() is { } image)
        {
            // Without a picture the image stays enabled, to receive presses.
            image.Sprite = LoadSprite(buttonSpriteName);
            image.Color = Color.White with { A = image.Sprite is null ? 0 : 1 };
            // Without a sprite the image keeps its present size, and with it the area that can be
            // pressed.
            if (image.Sprite is not null)
                image.SetNativeSize();
        }
        if (_button?.Transform.Find("Text")?.GetComponent<Label>() is not { } label)
            return;
        (label.Text, label.FontSize, label.Color) = (buttonText, buttonTextFontSize, buttonTextColor);
        label.Transform.LocalPosition = buttonTextOffset;
    }

    /// <summary>
    /// Only null hides the sign. An empty string counts as a sprite name here, unlike the empty
    /// icon in SetBlueDiamond.
    /// </summary>
    private void ShowSign(Image? sign, string? sprite)
    {
        sign.SetShown(sprite is not null);
        if (sprite is not null)
            sign.SetPicture(LoadSprite(sprite), atOwnSize: true);
    }

    private void FindMarks()
    {
        mCollectionBar = FindHidden<Slider>("CollectionBar");
        _robotTag = FindHidden<Transform>("RobotText");
        _title = FindHidden<Image>("TitleIcon");
        // Hidden by itself, so that showing the title later does not bring the effect up with it.
        _title.FindPart("Effect").SetShown(false);
        _teamIcon = FindHidden<Image>("TeamIconImage");
        _peakTeamIcon = FindHidden<Image>("PeakTeamIconImage");
        _bossHelpIcon = FindHidden<Image>("BossHelpImage");
        _escortSign = FindHidden<Image>(nameof(EscortSign));
        _diamondBadge = FindHidden<Transform>("QQBlueDiamondPanel");
        _diamond = _diamondBadge.FindPart<Image>("DiamindIcon");
        _yearCard = FindHidden<Image>("YearIcon");
        _button = Trans!.Find("Button")?.GetComponent<Button>();
        ShowButton(false);
        // Showing the button therefore leaves this picture hidden until a caller shows it through
        // ButtonImage.
        ButtonImage.SetShown(false);
    }
}
