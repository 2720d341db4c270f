using System.Collections;
using System.Numerics;
using Hearth;
using Net;
using SafeCoroutine;
using zr;
using Timer = Utils.Timer;

/// <summary>A drop on the ground: it notices the local player, knows whether he may take it, and requests it through events.</summary>
/// <remarks>
/// Sits on a child of a pooled object. Each new drop sets <see cref="DropType"/>, then <see cref="DropInfo"/>, and calls Init;
/// Destroy prepares the object for the next one.
/// </remarks>
[ScriptVisible]
public partial class DropComponent : Behaviour
{
    /// <summary>The server's reason for refusing a player who has already had his share.</summary>
    public const uint LimitReached = 2;

    private const float ChipReach = 10;

    /// <summary>Seconds between two attempts while the player stands on the drop. A chip offers itself every frame.</summary>
    private const float TryGap = 0.2f;

    /// <summary>The server's reason for its last refusal.</summary>
    public uint CanNotPickReason;

    /// <summary>Shows the limit tip once per approach.</summary>
    public bool IsShowTips = true;

    private PkgDropGive? _record;
    private Timer? _exclusiveTimer;
    private Timer? _disappearTimer;
    private Coroutine? _autoPick;
    private float _reachSquared;
    private Vector3 _groundPlace;
    private Transform? _root;
    private float _nextTry;

    // Created once per drop, since a boss's chip sends them every frame.
    private CEventObjectArgs? _pickArgs;
    private CEventBaseArgs? _recordArgs;

    [ScriptVisible]
    public enum EDropType
    {
        None = 0,

        /// <summary>The client spreads these drops around their point.</summary>
        Noncompetitive = 1,

        /// <summary>These drops lie in the same place for everyone.</summary>
        Competitive = 2,
    }

    public EDropType DropType { get; set; }

    /// <summary>Setting the record creates look, timers and ownership.</summary>
    public PkgDropGive? DropInfo
    {
        get => _record;
        set
        {
            (_record, _pickArgs, _nextTry) = (value, null, 0);
            if (value is not null)
                SetUp(value);
        }
    }

    public uint Id => _record?.oid ?? 0;

    public bool CanPick { get; set; }

    /// <summary>A boss's chip for one named player, who takes it by channelling and not by touch.</summary>
    public bool IsBossChip { get; private set; }

    private bool IsPlayerClose =>
        Fight.LocalPlayer?.Trans is { } player && Vector3.DistanceSquared(player.Position.Flat(), _groundPlace) < _reachSquared;

    /// <summary>Called once the object is in its place.</summary>
    public void Init()
    {
        _groundPlace = (_root ?? Transform).Position.Flat();

        if (_record is not null && InstanceManager.Instance.Rules is { m_AutoPickDrop: true } && !LacksRoom(_record))
            _autoPick = CoroutineManager.StartCoroutine(PickLater());
        InstanceDropManager.Instance.AddDrop(this);
    }

    /// <summary>Fires the event for taking the drop, or shows why not; a chip of another player does neither.</summary>
    /// <remarks>The drop stays until the server has answered.</remarks>
    public void Pick()
    {
        if (_record is null)
            return;

        StopAutoPick();
        if (!IsBossChip && LacksRoom(_record))
            Refuse("BAG_IS_FULL");
        else if (CanPick)
            Ask();
        else if (!IsBossChip)
            ShowWhyNot();
    }

    /// <summary>Clears everything about the drop, so that the object can be used for another one.</summary>
    public void Destroy()
    {
        if (IsBossChip && CanPick)
            OnTouchExit();

        (_record, _pickArgs, _recordArgs) = (null, null, null);
        (DropType, CanPick, CanNotPickReason, _reachSquared) = (EDropType.None, false, 0, 0);
        StopTimers();
        InstanceDropManager.Instance.RemoveDrop(this);
        StopAutoPick();
        IsBossChip = false;
        DropLook();
    }

    /// <summary>The drop needs a cell in the bag, and none is free.</summary>
    internal static bool LacksRoom(PkgDropGive record) =>
        TakesRoom(record) && HostLuaBridge.BagIsFull(1, GameConst.GIVE_TYPE_GOODS);

    /// <summary>The drop goes into the bag.</summary>
    internal static bool TakesRoom(PkgDropGive record) => record.type is GameConst.GIVE_TYPE_GOODS or GameConst.GIVE_TYPE_EQUIP;

    /// <summary>A dizzy or transformed player cannot channel.</summary>
    internal static bool IsHindered(Actor? player) =>
        player is not null && (player.IsShapeShift || player.HasBattleState(BattleStatusType.BATTLE_STATUS_TYPE_DIZZY));

    protected override void OnCreated()
    {
        _root = Transform.Parent;
        _root?.SceneObject.SetLayerOfTree(Layers.Ground);
    }

    protected override void OnUpdate()
    {
        var now = Application.Clock.Time;
        if (!IsPlayerClose)
        {
            _nextTry = 0;
            OnTouchExit();
        }
        else if ((IsBossChip || (now >= _nextTry && !InstanceDropManager.Instance.IsInPickCd())) && Fight.LocalPlayer?.IsDead() == false)
        {
            _nextTry = now + TryGap;
            Pick();
        }
    }

    protected override void OnDestroyed()
    {
        // At the end of the program, nobody is left who could be told.
        if (!Application.Current.HasEnded)
            Destroy();
    }

    private static void Refuse(string textKey) => ClientEventMgr.FireWith(
        ClientEvent.CE_SHOW_PICK_DROP_FLOAT_TIPS, zr.TextHelper.GetConstText(textKey));

    private void SetUp(PkgDropGive record)
    {
        _recordArgs = new CEventBaseArgs(record);
        var subType = GoodsHelper.GetGoodsSubType(record.gid);
        if (subType == 0)
            GameDebug.LogError("Error in set drop info, can not find goods by gid: " + record.gid);

        var mayBeChip = record.type == GameConst.GIVE_TYPE_GOODS && subType == GameConst.GIVE_SUB_TYPE_BOSS_CHIP;
        var scene = SceneHelp.Instance;
        if (mayBeChip && (scene.IsInCatchBossInstance || scene.IsInWorldBossExperienceInstance || scene.IsInPersonalBossInstance))
            record.name = System.Text.Encoding.UTF8.GetBytes(LocalPlayerManager.Instance.LocalActorAttribute.Name);

        var owner = record.name is null ? null : CommonTool.BytesToUtf8(record.name);
        IsBossChip = mayBeChip && !string.IsNullOrEmpty(owner);
        if (IsBossChip)
            ShowAsChip(owner!);
        else
            ShowAsGoods(record);

        StartTimers(record, owner);
        var reach = IsBossChip ? ChipReach : DropType switch
        {
            EDropType.Competitive => GameConstHelper.GetFloat("GAME_DROP_PICK_DISTANCE_COMPETE") * 0.01f,
            EDropType.Noncompetitive => GameConstHelper.GetFloat("GAME_DROP_PICK_DISTANCE_UNCOMPETE") * 0.01f,
            _ => 0,
        };
        _reachSquared = reach * reach;
    }

    /// <summary>A drop with a player's name belongs to him for good; any other belongs to its owners for a while, then to everyone.</summary>
    private void StartTimers(PkgDropGive record, string? owner)
    {
        StopTimers();
        var age = Math.Max(0, (long)Game.Instance.ServerTime - record.time);
        var secondsLeft = GameConstHelper.GetInt("GAME_MWAR_PICK_DISAPPEAR") - age;
        _disappearTimer = Timer.Once(secondsLeft * 1000, () => ClientEventMgr.FireWith(ClientEvent.CE_DESTROY_DROP, record.oid));

        if (owner is not null)
        {
            CanPick = owner == Game.Instance.LocalPlayerName;
            return;
        }

        var exclusiveLeft = GameConstHelper.GetInt("GAME_MWAR_PICK_EXCLUSIVE") - age;
        CanPick = record.owner_uuids.Count == 0 || record.owner_uuids.Contains(Game.Instance.LocalPlayerID.obj_idx) || exclusiveLeft < 1;
        if (!CanPick)
            _exclusiveTimer = Timer.Once(exclusiveLeft * 1000, () => CanPick = true);
    }

    private void StopTimers()
    {
        _exclusiveTimer?.Destroy();
        _disappearTimer?.Destroy();
        (_exclusiveTimer, _disappearTimer) = (null, null);
    }

    private IEnumerator PickLater()
    {
        yield return new SafeWaitForSeconds(GameConstHelper.GetFloat("GAME_AUTO_PICK_DROP_DELAY"));
        // Drops that fell together are due together, and a request during the wait after another would be lost.
        while (InstanceDropManager.Instance.IsInPickCd())
            yield return null;
        // Only whoever touches another's drop is told that it is not his.
        if (CanPick)
            Pick();
    }

    private void StopAutoPick()
    {
        _autoPick?.Stop();
        _autoPick = null;
    }

    private void OnTouchExit()
    {
        IsShowTips = true;
        if (IsBossChip && CanPick)
            ClientEventMgr.Fire(ClientEvent.CE_PICK_DROP_DISAPPEAR_BOSS_CHIP, _recordArgs);
    }

    private void Ask()
    {
        if (!this.IsAlive() || !Enabled || !_root.IsAlive() || DropType == EDropType.None)
            return;
        if (IsBossChip && IsHindered(Fight.LocalPlayer))
        {
            ClientEventMgr.Fire(ClientEvent.CE_PICK_DROP_DISAPPEAR_BOSS_CHIP, _recordArgs);
            return;
        }

        _pickArgs ??= new CEventObjectArgs([_record, (uint)DropType, _root.SceneObject]);
        ClientEventMgr.Fire(IsBossChip ? ClientEvent.CE_PICK_DROP_SHOW_BOSS_CHIP : ClientEvent.CE_PICK_DROP, _pickArgs);
    }

    private void ShowWhyNot()
    {
        if (CanNotPickReason != LimitReached)
        {
            Refuse("DROP_NOT_BELONG_TO_YOU");
        }
        else if (IsShowTips)
        {
            IsShowTips = false;
            InstanceDropManager.Instance.CurIsUpCount = true;
            Refuse("DROP_REACH_LIMIT");
        }
    }
}
