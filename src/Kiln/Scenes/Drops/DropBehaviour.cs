/*
 * Runs the life of drops between Enter, which subscribes to server messages and client events, and
 * Exit, which undoes all of it. A drop message leads through CreateDrops, Rent and
 * OnLoadDropObjectFinished to an object that InstanceDropManager can find by its oid. A pick
 * request goes out through Request, but the object stays until the server reports the pick or
 * refuses it as gone; then Recycle hands it back to the pool. Two timers act as cooldowns, one for
 * requests and one for floating tips, and a timer field that is not null means that its cooldown
 * is running.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using Net;
using Timer = Utils.Timer;

namespace zr.instance_behaviour;

/// <summary>Places the server's drops in the world, requests those that the player touches, and removes those that are gone.</summary>
[ScriptVisible]
public class DropBehaviour : Behaviour
{
    public const string DropObjectTemplatePoolKey = "DropObject";
    public const ObjCachePoolType DropTemplatePoolType = ObjCachePoolType.DROP_TEMPLATE;

    private const string FlyingExperience = "Assets/Res/L_Effects/Templates/UI/EF_ui_jingyansaluo_fly.template";
    private const string FlyingGoods = "Assets/Res/L_Effects/Templates/Scene/EF_wupin_shiqu_fly.template";

    /// <summary>The server's reason for refusing a drop that no longer exists.</summary>
    private const uint Gone = 1;

    private readonly Subscriptions _events = new();
    /// <summary>
    /// These routines run on the ResourceLoader and not on this behaviour, so they are kept here
    /// for Exit to stop.
    /// </summary>
    private readonly List<Routine> _effectLoads = [];

    /// <summary>The point around which drops are spread.</summary>
    private Vector3 _centre;

    private Timer? _tipsTimer;
    private Timer? _pickTimer;
    /// <summary>
    /// Both durations are in seconds and are read in Enter; the timers take milliseconds.
    /// </summary>
    private float _tipsSeconds;
    private float _pickSeconds;

    /// <summary>A request was sent a moment ago, so the next one has to wait.</summary>
    public bool IsInCD => _pickSeconds > 0 && _pickTimer is not null;

    private static InstanceDropManager Lying => InstanceDropManager.Instance;

    public override void Enter(params object?[] param)
    {
        Game.Instance.On<S2CNwarDrop>(OnDropped);
        Game.Instance.On<S2CNwarPick>(OnPicked);
        Game.Instance.On<S2CNwarPickFail>(OnRefused);
        _events.Add(OnMonsterDead, ClientEvent.CE_MONSTERDEAD);
        _events.Add(OnPickDrop, ClientEvent.CE_PICK_DROP);
        _events.Add(OnDestroyDrop, ClientEvent.CE_DESTROY_DROP);
        _events.Add(OnShowPickDropFloatTips, ClientEvent.CE_SHOW_PICK_DROP_FLOAT_TIPS);
        _tipsSeconds = GameConstHelper.GetFloat("GAME_MWAR_DROP_FLOAT_TIPS_CD");
        _pickSeconds = GameConstHelper.GetFloat("GAME_MWAR_PICK_CD");
    }

    public override void Exit()
    {
        // Before unsubscribing: this behaviour takes back a drop's object when it gets the drop's event.
        Lying.DestroyAllDrops();

        Game.Instance.Off<S2CNwarDrop>(OnDropped);
        Game.Instance.Off<S2CNwarPick>(OnPicked);
        Game.Instance.Off<S2CNwarPickFail>(OnRefused);
        _events.Clear();
        // A load that is still running would otherwise put its effect into the world after this
        // behaviour has ended.
        _effectLoads.ForEach(load => load.Stop());
        _effectLoads.Clear();
        ClearPickCd();
        ClearFloatTipsCD();
    }

    public virtual void OnMonsterDead(CEventBaseArgs? args)
    {
        // If no actor with a transform is found, the previous centre stays in force.
        if (ActorManager.Instance?.GetActor(args?.arg as UnitID)?.Trans is { } place)
            _centre = place.LocalPosition;
    }

    public virtual void OnPickDrop(CEventBaseArgs? args)
    {
        // The arguments must be a record followed by a boxed uint; a boxed int does not match and
        // the event is ignored. An event during the cooldown is dropped, not queued.
        if (IsInCD || args is not CEventObjectArgs { Value: [PkgDropGive record, uint dropType, ..] })
            return;
        if (dropType == 0)
        {
            GameDebug.LogError($"Can not this drop {record.oid}, because it's drop type is zero!!!");
            return;
        }

        StartPickCd();
        Request(record, dropType);
    }

    public void OnDestroyDrop(CEventBaseArgs? args)
    {
        // The oid must arrive as a boxed uint, since no conversion takes place.
        if (args?.arg is uint oid)
            DestroyDrop(oid);
    }

    public void OnShowPickDropFloatTips(CEventBaseArgs? args)
    {
        // Tips that arrive during the cooldown are discarded, not shown later.
        if (_tipsTimer is not null)
            return;
        UINotice.Instance.ShowMessage(args?.arg as string);
        StartFloatTipsCD();
    }

    /// <summary>Experience never drops: it is requested at once.</summary>
    public void CreateDrops(List<PkgDropGive> drops, uint dropType)
    {
        // A record that gets no object does not end the loop, so experience later in the list is
        // still requested even when the maximum number of drops is reached.
        foreach (var record in drops)
        {
            if (record.type == GameConst.GIVE_TYPE_EXP)
            {
                // Sent without looking at the pick cooldown or starting it, so several experience
                // records in one message all go out.
                Request(record, dropType);
                continue;
            }

            // A spread drop's own position becomes the new centre and is not used directly. It
            // also serves the following records that have no position; without any, the place of
            // the last dead monster is used.
            if (IsSpread(dropType) && record.pos is not null)
                _centre = InstanceHelper.ClampInWalkableRange(record.pos.ToGround(), InstanceDropManager.GroundSearchRange);
            if (Lying.DropNum >= Lying.MaxDropNum)
                GameDebug.Log($"Can not create drop{record.oid}, reach max num, current num is {Lying.DropNum}, max num is {Lying.MaxDropNum}");
            else if (Rent() is { } root)
                OnLoadDropObjectFinished(root, record, dropType);
            else
                GameDebug.LogError("Create drop object error, is null!!!");
        }
    }

    public void OnLoadDropObjectFinished(SceneObject root, PkgDropGive record, uint dropType)
    {
        // Only a drop that is not spread lies exactly where the server says. The others, and those
        // without a position, get a place from the centre and the number of drops already lying,
        // so this must be worked out before Init adds to that number.
        root.Transform.Position = !IsSpread(dropType) && record.pos is not null
            ? record.pos.ToGround()
            : Lying.GenerateDropPosition(_centre, Lying.DropNum);

        // The template must have a child "Mesh" that carries the DropComponent; without it this
        // line throws. The child's parent is the pooled root, which is why removal later goes
        // through Transform.Parent.
        var drop = root.Transform.Find("Mesh")!.GetComponent<DropComponent>()!;
        drop.DropType = (DropComponent.EDropType)dropType;
        drop.DropInfo = record;
        drop.Init();

        // A drop with a taken id could not be removed, and its timer would remove the other one.
        if (Lying.GetDrop(record.oid) != drop)
            Recycle(drop);
    }

    /// <summary>Removes a drop that someone has picked up. If that was the local player, an effect flies to him.</summary>
    public void PickDropImpl(uint uuid, uint oid)
    {
        if (Lying.GetDrop(oid) is not { Transform.Parent: { } root } drop)
            return;

        if (ActorHelper.IsLocalPlayer(uuid) && ResourceLoader.Instance is { } loader)
        {
            // Finished loads are pruned here, so the list does not grow with every pick.
            _effectLoads.RemoveAll(load => !load.Running);
            var effect = drop.DropInfo?.type == GameConst.GIVE_TYPE_EXP ? FlyingExperience : FlyingGoods;
            if (loader.StartRoutine(LoadDropEffect(effect, root.LocalPosition)) is { } started)
                _effectLoads.Add(started);
        }
        // Comes last, because the effect needs the drop's type and position, and recycling gives
        // the object away.
        DestroyDrop(oid);
    }

    public void DestroyDrop(uint oid)
    {
        if (Lying.GetDrop(oid) is { } drop)
            Recycle(drop);
    }

    /// <summary>Makes an effect fly from the position into the local player.</summary>
    public IEnumerator LoadDropEffect(string path, Vector3 position)
    {
        var loaded = new TemplateResource();
        yield return ResourceLoader.Instance!.load_template(path, loaded);
        // Nothing was loaded, so there is nothing to clean up.
        if (loaded.obj_ is not { } effect)
            yield break;
        // The player is looked up only after the load, as he may have vanished meanwhile. The
        // loaded effect then has no target and is destroyed here.
        if (Fight.LocalPlayer is not { Trans: { } target } player)
        {
            EngineObject.DestroyNow(effect);
            yield break;
        }

        // Without a parent, the local position set next is also the world position.
        effect.Transform.SetParent(null);
        (effect.Transform.LocalPosition, effect.Transform.LocalRotation, effect.Transform.LocalScale) = (position, Quaternion.Identity, Vector3.One);
        // The offset aims at the middle of the body: for a height of 2, the effect flies to a
        // point 1 above the player's position.
        var flight = effect.GetOrAddComponent<TrackAnimationComponent>();
        (flight.TargetTran, flight.TargetOffset) = (target, new Vector3(0, player.Height / 2, 0));
    }

    public void StartPickCd()
    {
        // Restarts the cooldown if one is running. With a duration of zero no timer is created, so
        // IsInCD stays false; 0.5 seconds gives a timer of 500 milliseconds.
        ClearPickCd();
        if (_pickSeconds > 0)
            _pickTimer = Timer.Once(_pickSeconds * 1000, ClearPickCd);
    }

    public void ClearPickCd()
    {
        // Also serves as the timer's own callback: setting the field to null is what ends the
        // cooldown and lets the next request through.
        _pickTimer?.Destroy();
        _pickTimer = null;
    }

    public void StartFloatTipsCD()
    {
        ClearFloatTipsCD();
        _tipsTimer = Timer.Once(_tipsSeconds * 1000, ClearFloatTipsCD);
    }

    public void ClearFloatTipsCD()
    {
        _tipsTimer?.Destroy();
        _tipsTimer = null;
    }

    /// <summary>
    /// Does not check the cooldown; a caller that wants one must test IsInCD and call StartPickCd
    /// itself, as OnPickDrop does.
    /// </summary>
    internal static void Request(PkgDropGive record, uint dropType) =>
        NetClient.BaseClient.Send(new C2SNwarPick { oid = record.oid, drop_type = dropType });

    private static bool IsSpread(uint dropType) => dropType == (uint)DropComponent.EDropType.Noncompetitive;

    private static SceneObject? Rent()
    {
        // A pooled object is preferred, and the template is cloned only when the pool has none.
        // The clone is marked with the same pool type and key that Recycle uses, so that it can be
        // found there later. Null means that there was neither a pooled object nor a template.
        var root = ObjCachePoolMgr.Instance?.LoadFromCache(DropTemplatePoolType, DropObjectTemplatePoolKey);
        if (root is null && Lying.DropObjectTemplate is { } template)
        {
            root = EngineObject.Clone(template);
            var mark = root.AddComponent<PoolSceneObject>();
            (mark.poolType, mark.key) = (DropTemplatePoolType, DropObjectTemplatePoolKey);
            TemplateCopy.Mark(root);
        }
        root?.SetActive(true);
        return root;
    }

    /// <summary>Returns a drop's object to the pool. Its plates are destroyed at once: the object may be reused in the same frame.</summary>
    private static void Recycle(DropComponent drop)
    {
        drop.Destroy();
        // Destroying the drop may already have ended the component or detached it, and then there
        // is no root to give back.
        if (!drop.IsAlive() || drop.Transform.Parent is not { } root)
            return;

        // What was added for this drop has to go before the root is pooled, or the next drop to
        // use the object would show it too.
        root.Find(DropComponent.EffectHolder)?.DestroyChildren();
        drop.GetComponent<Sprite3DEx>()?.BeforeRecycle();
        EngineObject.DestroyNow(drop.GetComponent<UI3DText>());
        EngineObject.DestroyNow(drop.GetComponent<UIDropAffiBar>());
        ObjCachePoolMgr.Instance?.RecycleTemplate(root.SceneObject, DropTemplatePoolType, DropObjectTemplatePoolKey);
        // Rent activates only the root, so a "Mesh" child left inactive would stay hidden at its
        // next use. The check is repeated because the object may not have survived the call to the
        // pool.
        if (drop.IsAlive())
            drop.SceneObject.SetActive(true);
    }

    private void OnDropped(S2CNwarDrop message) => CreateDrops(message.drops, message.drop_type);

    /// <summary>
    /// Arrives for other players' picks too; PickDropImpl removes the drop in either case.
    /// </summary>
    private void OnPicked(S2CNwarPick message) => PickDropImpl(message.uuid, message.oid);

    private void OnRefused(S2CNwarPickFail message)
    {
        // The server no longer has the drop, so the local object is removed without an effect.
        if (message.reason == Gone)
            DestroyDrop(message.oid);
        if (message.reason != DropComponent.LimitReached)
            return;

        UINotice.Tip("DROP_REACH_LIMIT");
        // The drop stays on the ground but is marked as not pickable, together with the reason.
        // Refusals for other reasons change nothing.
        if (Lying.GetDrop(message.oid) is { } drop)
            (drop.CanPick, drop.CanNotPickReason) = (false, DropComponent.LimitReached);
    }
}
