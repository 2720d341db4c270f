using System.Text;
using Hearth;
using zr;

/// <remarks>The actor's identity, its attributes and its owner.</remarks>
public partial class Actor
{
    private string _userName = "";
    private uint _bossBubbleId;
    private WeakRef<Actor>? _parent;

    public UnitID UID { get; set; } = new();

    /// <summary>Key of the actor table.</summary>
    public uint TypeIdx { get; protected set; }

    public uint ActorId => TypeIdx;

    public EUnitType UnitType { get; protected set; }

    public uint SvrId => ActorHelper.GetSvrId(UID.obj_idx);

    /// <summary>The name in the actor table.</summary>
    public string Name { get; protected set; } = "";

    /// <summary>A player's or person's own name. Names set here lose their markup, since they are shown in rich text.</summary>
    public string UserName
    {
        get => _userName;
        set => _userName = zr.TextHelper.PlainName(value);
    }

    public string MonsterSpecName { get; set; } = "";

    /// <summary>Only stored, for scripts.</summary>
    public uint TitleId { get; set; }

    public uint PKLvProtect { get; set; }

    public string? OverridingTargetName { get; set; }

    public uint CurInteractNpcId { get; set; }

    public EVocationType VocationID { get; set; }

    public SexType SexType { get; set; }

    /// <summary>When the server created the monster.</summary>
    public uint CreateTime { get; set; }

    public uint SpawnTimeline { get; private set; }

    /// <summary>Whether the actor may be attacked, whatever its camp.</summary>
    public bool CanBeForceAttack { get; private set; }

    /// <summary>The id of the speech bubble for the actor's current shape; 0 for none.</summary>
    public uint BossBubbleId =>
        mAvatarCtrl is { IsShapeShift: true, ShiftTargetActorId: not 0 and var shape } ? RoleHelp.GetBossBubbleId(shape) : _bossBubbleId;

    public bool IsShowBossBubble => BossBubbleId != 0;

    public uint NameColor { get; set; }

    public bool HPProgressBarIsActive { get; set; }

    /// <summary>The actor's data. Destroying the actor clears the id and the attributes in it.</summary>
    public ActorAttributeData ActorAttribute { get; set; } = new();

    public uint Level => ActorAttribute.Level;

    public uint WarTag => ActorAttribute.WarTag;

    public virtual uint TeamId => ActorAttribute.TeamId;

    public virtual uint EscortId => ActorAttribute.EscortId;

    public virtual uint Honor => ActorAttribute.Honor;

    public virtual uint Title => ActorAttribute.Title;

    public virtual uint GuildId => ActorAttribute.GuildId;

    public virtual string GuildName => ActorAttribute.GuildName;

    public virtual uint TransferLv
    {
        get => ActorAttribute.TransferLv;
        set => ActorAttribute.TransferLv = value;
    }

    /// <summary>The player whom this actor helps against a boss.</summary>
    public virtual uint AssistUUID
    {
        get => ActorAttribute.AssistUUID;
        set
        {
            ActorAttribute.AssistUUID = value;
            UpdateAssistIcon();
        }
    }

    public uint Camp
    {
        get => ActorAttribute.Camp;
        set
        {
            ActorAttribute.Camp = value;
            if (IsLocalPlayer)
                GameDebug.LogError("set localplayer Camp = " + value);
            if (IsResLoaded)
                SetNameText();
        }
    }

    public long FullLife
    {
        get => ActorAttribute.HPMax;
        set => ActorAttribute.HPMax = value;
    }

    public long CurLife
    {
        get => ActorAttribute.HP;
        set
        {
            ActorAttribute.HP = value;
            ClientEventManager<ClientEvent>.Instance.FireEvent(ClientEvent.EC_ACTOR_HP_CHANGE, new ClientEventBaseArgs(this));
            FireActorEvent(ActorEvent.HP_CHANGE, new CEventBaseArgs(this));
            if (IsGuardedNpc())
                ClientEventMgr.FireWith(ClientEvent.CE_GUARDED_NPC_HP_CHANGE, this);
            if (UnitType == EUnitType.UNITTYPE_MONSTER)
                HPProgressBarIsActive = CurLife < FullLife;
        }
    }

    public long OriFullLife => ActorAttribute.OriInitHpMax;

    /// <summary>Share of health left, from 0 to 1.</summary>
    public float HpPercent => FullLife == 0 ? 0 : (float)CurLife / FullLife;

    public long FullMp
    {
        get => ActorAttribute.MPMax;
        set => ActorAttribute.MPMax = value;
    }

    public long CurMp
    {
        get => ActorAttribute.MP;
        set
        {
            ActorAttribute.MP = value;
            FireActorEvent(ActorEvent.MP_CHANGE, new CEventBaseArgs(this));
        }
    }

    /// <summary>The owner of a pet, mercenary or summon; held weakly.</summary>
    public Actor? ParentActor
    {
        get => _parent?.Target;
        set => _parent = new WeakRef<Actor>(value);
    }

    public List<Actor> SonActors { get; } = [];

    public bool IsHaveSonActors => SonActors.Exists(son => son != null);

    public Net.PkgMateInfo? MateInfo { get; set; }

    public uint MateUuid => MateInfo?.uuid ?? 0;

    public string MateName => Encoding.UTF8.GetString(MateInfo?.name ?? []);

    public Actor? CurSelectActor => AttackCtrl?.CurSelectActor?.BindActor;

    public void UpdateNameColor(uint color) => NameColor = color;

    public bool IsGuardedNpc() => InstanceHelper.IsGuardedNpc(TypeIdx);

    public bool IsMPEnough(int cost) => CurMp >= cost;

    public void AddSonActor(Actor son) => SonActors.Add(son);

    /// <summary>True for the local player, and for his pet and mercenaries.</summary>
    public bool IsLocalPlayerCamp() => IsLocalPlayer || ((IsPet() || IsMercenary()) && ParentActor is { IsLocalPlayer: true });

    /// <summary>Copies the data, since the actor clears its record when it is destroyed.</summary>
    public void SetActorAttribute(ActorAttributeData info)
    {
        ActorAttribute.Copy(info);
        VocationID = (EVocationType)info.Vocation;
        SetNameText();
        SetHeadIcons(EHeadIcon.ALL);
    }
}
