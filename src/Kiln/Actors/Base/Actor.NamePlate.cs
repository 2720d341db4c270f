using System.Numerics;
using zr;

/// <remarks>The contents of the plate over the actor's head; behaviours draw it.</remarks>
public partial class Actor
{
    protected const uint PeaceMode = 1;

    private const uint HangUpState = 4;
    private const uint BlueCamp = 1;
    private const uint RedCamp = 2;

    /// <summary>If false, a change of the graphics level does not affect the name.</summary>
    public bool Is_Show_Name = true;

    public bool IsTeamIconShow;

    private bool _isNameHidden;

    /// <summary>Shown instead of the name, unless empty.</summary>
    public string? OverridingName
    {
        get;
        set
        {
            field = value;
            SetNameText();
        }
    }

    /// <summary>Whether the plate is visible from the actor's creation.</summary>
    public virtual bool AutoActiveTextName => false;

    public bool IsInSafeArea
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            UpdatePKIconImpl();
        }
    }

    public EWildState WildState
    {
        get;
        set
        {
            field = value;
            if (IsLocalPlayer)
                ClientEventMgr.Fire(ClientEvent.CE_ACTOR_FRIEND_MARCK_CHANGED);
        }
    } = EWildState.Kill;

    /// <summary>Whether there is no figure yet, but one is to come. Whoever is hidden, or shown only by name, needs none.</summary>
    internal bool IsFigureDue => mAvatarCtrl is { ModelIsLoading: true } && !(IsResLoaded && IsShapeProcessing)
        && mVisibleCtrl is not ({ VisibleMode: EVisibleMode.Name } or { IsVisible: false, HasShow: true });

    /// <summary>The state bits as sent by the server.</summary>
    public ulong BitStates { get; private set; }

    /// <summary>Whether this is another player at a world boss. So many die there that their corpses have no plates.</summary>
    internal bool IsOtherPlayerAtWorldBoss => IsPlayer() && !IsLocalPlayer && SceneHelp.Instance.IsInWorldBossExperienceInstance;

    protected TextNameBehavior? NamePlate => GetBehavior<TextNameBehavior>();

    public void SetNameText()
    {
        if (NamePlate is not { } plate)
            return;

        var values = ActorAttribute;
        plate.NameText = ShownName();
        plate.SetGuildName(CampLabel() + GuildLine());
        plate.SetMateName(zr.TextHelper.PlainName(MateName));
        plate.SetHangUp(values.State == HangUpState ? Coloured("#ffea87", "GAME_PLAYER_STATE_HANG") : "");
        if (Honor != 0)
            plate.SetHonor(Honor);
        plate.SetTitle(Title);
        UpdateAssistIcon();
        plate.SetBlueDiamond(values.BlueDiamondType, values.YearBlueDiamond, values.BlueDiamondLv);
    }

    public string GetNameText() => GetColorName(UnitType switch
    {
        EUnitType.UNITTYPE_PLAYER => UserName,
        EUnitType.UNITTYPE_MONSTER or EUnitType.UNITTYPE_NPC => IsBoss() ? UserName : Name,
        _ => "",
    });

    public virtual string GetColorName(string name) =>
        string.IsNullOrEmpty(OverridingName) ? RoleHelp.GetInstColorName(this, name) : OverridingName;

    public virtual void SetNameStyle()
    {
        var style = NewNameStyle();
        if (IsLocalPlayer)
        {
            style.IsShowBar = PKModeManagerEx.Instance.PKMode != PeaceMode;
            if (style.IsShowBar)
                style.HpBarName = UI3DText.LocalPlayerHpName;
        }
        NamePlate?.SetStyle(style);
    }

    public virtual void UpdateNameStyle() => SetNameStyle();

    public virtual void SetNameLayoutVisiable(bool visible) => NamePlate?.SetLayoutVisiable(visible);

    /// <summary>Shows or hides the name; an actor shown only by its name keeps it.</summary>
    public void ShowTextName(bool show)
    {
        if (mVisibleCtrl is { VisibleMode: EVisibleMode.Name } || NamePlate is not { } plate)
            return;

        _isNameHidden = !show;
        if (show && Trans is { } place)
            plate.Active(place.SceneObject);
        plate.EnableBehaviors(show);
    }

    /// <summary>Shows or hides all that is over the head. A name that <see cref="ShowTextName"/> has hidden stays hidden.</summary>
    public void ShowTextBehaviors(bool show)
    {
        NamePlate?.EnableBehaviors(show && !_isNameHidden);
        GetBehavior<HeadIconsBehavior>()?.EnableBehaviors(show);
        GetBehavior<HPProgressBarBehavior>()?.EnableBehaviors(show);
    }

    /// <summary>Moves the plate over the head of a new model.</summary>
    public void ResetHeadInfoUI(bool needResetMoveImpl)
    {
        if (needResetMoveImpl)
            MoveImplement?.OnResLoaded();
        if (transform is { } place)
            NamePlate?.SetHeadTrans(place, new Vector3(0, Height, 0));
        SetNameText();
        SetHeadIcons(EHeadIcon.ALL);
        if (!IsGuardedNpc())
            return;

        NamePlate?.EnableBehaviors(true);
        ShowTextName(true);
        SetNameText();
    }

    public virtual void SetHeadIcons(EHeadIcon icon_type)
    {
    }

    public void ShowTeamIcon(bool show)
    {
        IsTeamIconShow = show;
        SetHeadIcons(EHeadIcon.TEAM);
    }

    public void UpdateAssistIcon() => NamePlate?.ShowBossHelpIcon(AssistUUID != 0);

    public bool ShowDialogBubble(string text, float seconds) => NamePlate?.ShowDialogBubble(text, seconds) ?? false;

    public void ShowEscortSign(string text) => NamePlate?.ShowEscortSign(text);

    public void OnSettingQualityChanged(CEventBaseArgs? args)
    {
        if (Is_Show_Name)
            SetNameText();
    }

    public void UpdateByBitState(ulong bits)
    {
        BitStates = bits;
        (this as Player)?.UpdatePKMode(bits);
        UpdatePKIconImpl();
    }

    /// <summary>Refreshes what the plate says about who may fight whom.</summary>
    public void UpdatePKIconImpl()
    {
        if (LocalPlayerManager.Instance.LocalActorAttribute is not { } local)
            return;

        if (UID != local.UnitId)
            SetNameStyle();
        else
            (this as LocalPlayer)?.RefreshPlayerHpBar();
    }

    public bool CheckCanAttackOtherPlayer(Actor target)
    {
        var showTips = false;
        return PKModeManagerEx.Instance.IsEnemyRelation(this, target, ref showTips);
    }

    /// <summary>Creates a plate style with the usual values.</summary>
    protected UI3DText.StyleInfo NewNameStyle()
    {
        var style = new UI3DText.StyleInfo
        {
            Offset = new Vector3(0, 2.8f, 0),

            // A rider's plate is relative to his head, not to the ground.
            HeadOffset = mRideCtrl?.Rider is not null && NamePlate is { } plate ? plate.HeadOffset : new Vector3(0, Height, 0),
            ScreenOffset = UI3DText.NameTextScreenOffset,
            Scale = Vector3.One,
            IsShowBg = false,
            SpritName = "",
            LayoutIsVisiable = !(IsOtherPlayerAtWorldBoss && IsDead()),
        };
        if (Game.Instance.GetFSM()?.GetCurState() is CommonLuaInstanceState { DataBossBehaviour: { } boss })
            style.IsShowAffiliationPanel = boss.IsAffiliation(this);
        return style;
    }

    private string ShownName()
    {
        if (!string.IsNullOrEmpty(OverridingName))
            return OverridingName;
        return Game.Instance.GetFSM()?.GetCurState() is CommonInstanceState state ? state.ActorNameText(this) : GetNameText();
    }

    private string GuildLine()
    {
        var showsServer = SpanServerManager.Instance.IsSpaning && InstanceManager.Instance.Rules is { m_ShowServerName: true };
        var server = showsServer ? SpanServerManager.Instance.GetServerNameByUuid(UID.obj_idx) : "";
        if (GuildId == 0)
            return server;

        return (showsServer ? server + "\n" : "") + Coloured("#4ef269", "GUILD_SCENE_NAME", zr.TextHelper.PlainName(GuildName));
    }

    private string CampLabel()
    {
        if (!SceneHelp.Instance.IsInGuildLeagueInstance() && !SceneHelp.Instance.IsInSpanGuildWarInstance())
            return "";

        return GuildLeagueManager.Instance.GetGuildCamp(GuildId) switch
        {
            RedCamp => Coloured("#ff5454", "GUILD_LEAGUE_RED_CAMP_SCENE_NAME"),
            BlueCamp => Coloured("#20cdff", "GUILD_LEAGUE_BLUE_CAMP_SCENE_NAME"),
            _ => "",
        };
    }

    private static string Coloured(string colour, string textKey, string tail = "") =>
        $"<color={colour}>{zr.TextHelper.GetConstText(textKey)}{tail}</color>";
}
