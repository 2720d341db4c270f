/*
 * Keeps the local player's PvP state and answers whether players may be attacked where he stands.
 * The area setters store the new value, recompute the cached answer, and only then fire events and
 * redraw icons, so listeners read fresh state. The mode makes a round trip: crossing a PvP border
 * may send a request, but PKMode stays as it is until UpdatePkMode brings the confirmed value.
 * Defaults come from the game constants, both at construction and at each Reset.
 */
using Hearth;
using Net;
using static zr.GameConst;

namespace zr;

/// <summary>The local player's PvP state: his mode, the area around him, and his protections.</summary>
/// <remarks>Who may fight whom, and who has recently fought him, are in separate files.</remarks>
[ScriptVisible]
public partial class PKModeManagerEx : Singleton<PKModeManagerEx>
{
    /// <summary>On most maps, players this many levels higher may not attack a peaceful one.</summary>
    public int mGamePKLvProtect;

    private readonly HashSet<uint> _unknownModes = [];
    private uint _pkValue;
    private bool _protectsTeam;
    private bool _protectsGuild;
    private bool _protectsGreenNames;
    private uint _protectionLevel;
    private uint _reviveBuffId;

    // Null until the first area is known. The first area shows no tip.
    private bool? _isInSafeArea;
    private bool? _isInPKArea;

    /// <summary>
    /// Cached answer of IsInAttackArea, true until UpdateAttack first runs. The area setters
    /// refresh it, but a new map type alone does not.
    /// </summary>
    private bool _mayAttackPlayers = true;

    public PKModeManagerEx()
    {
        TakeDefaults();
        // Subscribed here and not in TakeDefaults, which Reset runs again and which would then add
        // the handlers twice.
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ACTOR_LEVEL_UPDATE, _ => UpdatePKIcons());
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_GUILD_CHANGED_ID_IN_SCENE, _ => UpdatePKIcons());
    }

    public uint PKMode { get; private set; }

    public uint PKValue
    {
        get => _pkValue;
        set
        {
            // An unchanged value fires no event, so Reset announces the 0 only if the value was
            // something else.
            if (_pkValue == value)
                return;
            _pkValue = value;
            ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_PKVALUE);
        }
    }

    public uint LocalPlayerNameColor
    {
        get;
        set
        {
            // Kept even while there is no local player; the two calls below then do nothing.
            field = value;
            Fight.LocalPlayer?.NameColor = value;
            Fight.LocalPlayer?.SetNameText();
        }
    }

    public bool IsPKProtectionTeamMate { get => _protectsTeam; set => Protect(out _protectsTeam, value); }

    public bool IsPKProtectionSociety { get => _protectsGuild; set => Protect(out _protectsGuild, value); }

    public bool IsPKProtectionGreenName { get => _protectsGreenNames; set => Protect(out _protectsGreenNames, value); }

    public uint PKProtectionLv { get => _protectionLevel; set => Protect(out _protectionLevel, value); }

    public bool IsInSafeArea
    {
        get => _isInSafeArea == true;
        set
        {
            // Null reads as false from outside but differs from false here, so a first value of
            // false still passes and runs the whole setter.
            if (_isInSafeArea == value)
                return;

            var isFirst = _isInSafeArea == null;
            _isInSafeArea = value;
            // Must follow the assignment, because IsInAttackArea reads this property.
            UpdateAttack();
            if (!isFirst)
                Tip(value ? "ENTER_SAFE_AREA" : "EXIT_SAFE_AREA", isImportant: true);
            ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_IN_SAFE_AREA);
            UpdatePKIcons();
        }
    }

    /// <summary>Whether the local player is in a PvP area. On safe and ordinary maps, crossing its border requests the matching mode.</summary>
    public bool IsInPKArea
    {
        get => _isInPKArea == true;
        set
        {
            if (_isInPKArea == value)
                return;

            var isFirst = _isInPKArea == null;
            _isInPKArea = value;
            UpdateAttack();
            ClientEventMgr.Fire(ClientEvent.CE_CHANGE_LOCALPLAYER_IN_PK_AREA);
            // On an ordinary map, entering in peace mode requests friendly mode, while a killer
            // keeps his mode and just sees the entry tip. Leaving in any mode but peace requests
            // peace. The request also goes out for the first area, where only the tip is withheld.
            var tip = value
                ? TryForceMode(PK_MODE_FRIENDLY, PKMode is PK_MODE_FRIENDLY or PK_MODE_KILLER) ? "FORCE_CHANGE_PK_MODE_TO_FRIENDLY" : "ENTER_PK_AREA"
                : TryForceMode(PK_MODE_PEACE, PKMode == PK_MODE_PEACE) ? "FORCE_CHANGE_PK_MODE_TO_PEACE" : "EXIT_PK_AREA";
            if (!isFirst)
                Tip(tip, isImportant: true);
            UpdatePKIcons();
        }
    }

    /// <summary>
    /// Null without instance info; then attacks outside PvP areas are refused and no mode is
    /// requested.
    /// </summary>
    private static int? ScenePKType => InstanceManager.Instance.InstanceInfo?.mPKType;

    private static IEnumerable<Player> Players => ActorManager.Instance?.PlayerSet.Values.OfType<Player>() ?? [];

    public void Reset()
    {
        // The property fires its own event, whereas TakeDefaults is silent, so visibility and
        // icons are refreshed after it.
        PKValue = 0;
        TakeDefaults();
        RefreshPVPVisible();
        UpdatePKIcons();
    }

    /// <summary>Sets the mode confirmed by the server.</summary>
    public void UpdatePkMode(uint pkMode)
    {
        if (PKMode == pkMode)
            return;
        PKMode = pkMode;
        (Fight.LocalPlayer as Player)?.SetPKMode(pkMode);
        RefreshPVPVisible();
    }

    public void UpdatePKIcons()
    {
        foreach (var player in Players)
            player.UpdatePKIconImpl();
    }

    public void UpdateAttack() => _mayAttackPlayers = IsInAttackArea();

    /// <summary>Whether players may be attacked at the local player's position.</summary>
    public bool IsInAttackArea()
    {
        // The order decides overlaps: a safe area beats a PvP area, and a PvP area beats the map's
        // type. A PvP area on a safe map therefore allows attacks.
        if (IsInSafeArea)
            return false;
        if (IsInPKArea)
            return true;
        if (ScenePKType is not { } type || IsScenePKSafe(type))
            return false;
        // An unknown type is logged but still allows attacks, like an ordinary map.
        if (type is not (SCENE_PK_COMMON or SCENE_PK_DANGER))
            GameDebug.LogError($"undefined scene_pk_type = {type}");
        return true;
    }

    public bool IsScenePKSafe(int scene_pk_type) => scene_pk_type is SCENE_PK_SAFE or SCENE_PK_PVE;

    public bool IsInPKScene() => true;

    /// <summary>Shows a message, except during a change of scene.</summary>
    public void ShowMessage(string text, bool isImportant = false)
    {
        if (!Game.Instance.IsSwitchingScene)
            UINotice.Instance.ShowMessage(text, isImportant);
    }

    /// <inheritdoc cref="ShowMessage"/>
    public void ShowMessage_showMaxOne(string text, bool isImportant = false)
    {
        if (!Game.Instance.IsSwitchingScene)
            UINotice.Instance.ShowMessage_showMaxOne(text, isImportant);
    }

    private void Tip(string key, bool isImportant = false) => ShowMessage(TextHelper.GetConstText(key), isImportant);

    private static bool TryForceMode(uint mode, bool fitsAlready)
    {
        // True means that a request was sent, not that the mode has changed. On a dangerous map
        // nothing is sent, so the plain area tip is shown.
        if (fitsAlready || ScenePKType is not (SCENE_PK_SAFE or SCENE_PK_COMMON or SCENE_PK_PVE))
            return false;
        NetClient.BaseClient.Send(new C2SPlayerPkMode { mode = mode });
        return true;
    }

    /// <summary>
    /// The out parameter lets one method write whichever field the property stands for. Icons are
    /// redrawn even if the value is the same.
    /// </summary>
    private void Protect<T>(out T protection, T value)
    {
        protection = value;
        UpdatePKIcons();
    }

    /// <summary>Fires no event: players' icons would request the manager while it is being made.</summary>
    private void TakeDefaults()
    {
        PKMode = PK_MODE_PEACE;
        // Written to the fields, since the properties would go through Protect and redraw the
        // icons.
        _protectsTeam = _protectsGuild = _protectsGreenNames = true;
        _protectionLevel = GameConstHelper.GetUint("GAME_PK_MIN");
        mGamePKLvProtect = GameConstHelper.GetInt("GAME_PK_LV_PROTECT");
        _reviveBuffId = GameConstHelper.GetUint("GAME_PK_REVIVE_BUFF_ID");
        _attackTipSeconds = GameConstHelper.GetInt("GAME_PK_HOSTILEATTACK_TIPS_INTERVAL");
        _enemySeconds = GameConstHelper.GetUint("GAME_BF_PVP_BLOOD_DELAY_DISAPPEAR_INTERVAL");
        _battleSeconds = GameConstHelper.GetUint("GAME_PK_ENTER_PVP_PK_INTERVAL");
        _attackTips.Clear();
    }
}
