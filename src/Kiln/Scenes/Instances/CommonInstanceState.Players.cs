using System.Numerics;
using System.Text;
using Net;
using Tessel;
using zr.protocol;

namespace zr;

public abstract partial class CommonInstanceState
{
    /// <summary>For scripts only; the server chooses the starting place.</summary>
    public uint LocalPlayerInitPos => 0;

    /// <summary>Attributes of the players that the server has sent since the entry; null before the first entry.</summary>
    protected Dictionary<UnitID, ActorAttributeData>? PlayerAttributes { get; private set; }

    /// <summary>Whether the players are known, so that the behaviours may continue loading.</summary>
    protected abstract bool WaitPlayeInfo();

    protected virtual void HandleServerData(ushort protocol, byte[] data)
    {
        if (protocol == NetMsg.MSG_NWAR_INIT_INFO)
        {
            OnPlayerInfo(S2CPackBase.DeserializePack<S2CNwarInitInfo>(data));
            GameDebug.Log(">>>MSG_NWAR_INIT_INFO");
        }
        else if (protocol == NetMsg.MSG_NWAR_ALL_READY)
        {
            OnAllReady();
            GameDebug.Log(">>>MSG_NWAR_ALL_READY");
        }
    }

    protected virtual void OnWarReady()
    {
        CallBehaviours(static behaviour => behaviour.OnWarReady());
        _machine.React(GameEvent.GE_INSTANCE_START);
    }

    /// <summary>The player becomes an actor when its turn in the unit queue comes.</summary>
    protected virtual void OnPlayerInfo(S2CNwarInitInfo info)
    {
        var attributes = CreateActorAttrData(info);
        PlayerAttributes?[attributes.UnitId] = attributes;
        ActorManager.Instance?.PushUnitCacheData(CreateUnitCacheData(info));
    }

    protected virtual ActorAttributeData CreateActorAttrData(S2CNwarInitInfo info)
    {
        var brief = info.brief!;
        var isLocal = ActorHelper.IsLocalPlayer(brief.uuid);
        if (isLocal)
        {
            PKModeManagerEx.Instance.LocalPlayerNameColor = brief.name_color;
            LocalPlayerManager.Instance.LocalActorAttribute.AssistUUID = brief.assist_uuid;
        }

        return new ActorAttributeData
        {
            UnitId = new UnitID((byte)EUnitType.UNITTYPE_PLAYER, brief.uuid, 0),
            Name = isLocal ? Game.Instance.LocalPlayerName : Encoding.UTF8.GetString(brief.name ?? []),
            Camp = info.side,
            AssistUUID = brief.assist_uuid,
        };
    }

    /// <summary>A player without a position starts at the first starting place. The starting place nearest to a player gives his direction.</summary>
    protected virtual UnitCacheInfo CreateUnitCacheData(S2CNwarInitInfo info)
    {
        var brief = info.brief!;
        var starts = DataHelper.GetTagListByType(DataManager.Instance.Data, Tag.BornPos);
        var place = info.init_pos is { } pos ? pos.ToFlat() : starts.FirstOrDefault()?.Position ?? Vector3.Zero;
        place = RoleHelp.GetPositionInScene(ActorHelper.RoleIdToTypeId(brief.rid, brief.gender), place.X, place.Z);

        var unit = ActorHelper.CreateUnitCacheInfo(brief, place);
        unit.Rotation = starts.MinBy(start => Vector3.DistanceSquared(start.Position, place))?.Rotation ?? unit.Rotation;
        unit.AOIPlayer?.assist_uuid = brief.assist_uuid;

        // Between two instances of one scene the player keeps facing the same way.
        var local = LocalPlayerManager.Instance;
        if (InstanceManager.Instance.IsPlanesInstance() && local.BornRotation != Quaternion.Identity)
            (unit.Rotation, local.BornRotation) = (local.BornRotation, Quaternion.Identity);
        return unit;
    }

    private void OnAllReady()
    {
        var local = LocalPlayerManager.Instance;
        (local.m_canShowBuffTips, local.m_isFirstLoadingScene) = (true, false);
        if (!IsInState(GameState.GS_LOADING_RES))
            return;
        OnWarReady();
        ClientEventMgr.Fire(ClientEvent.CE_INSTANCE_START);
    }
}
