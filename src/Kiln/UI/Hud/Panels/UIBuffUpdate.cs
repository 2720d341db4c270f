using Hearth;
using zr;

/// <summary>A row of pictures for an actor's buffs, in the order of their ids.</summary>
[ScriptVisible]
public class UIBuffUpdate : Behaviour
{
    private const string PictureFolder = "Assets/Res/L_UI/Textures/Buffs";
    private const int UsualSlotCount = 5;

    /// <summary>A slot for one buff.</summary>
    private sealed class BuffWidget(Transform root, RawImage? image)
    {
        public Transform Root { get; } = root;
        public RawImage? Image { get; } = image;

        /// <summary>Null while the slot is empty.</summary>
        public uint? BuffId { get; set; }
    }

    private readonly List<BuffWidget> _slots = [];
    private readonly List<uint> _buffIds = [];

    /// <summary>The actor whose buffs are shown. The player takes the place of null, and of an actor that is gone.</summary>
    public Actor? TargetActor
    {
        get;
        set
        {
            field?.UnsubscribeActorEvent(Actor.ActorEvent.BEFORE_ACTOR_DESTROY, BeforeActorDestroy);
            field = value;
            field?.SubscribeActorEvent(Actor.ActorEvent.BEFORE_ACTOR_DESTROY, BeforeActorDestroy);
        }
    }

    protected override void OnCreated()
    {
        var count = GameConstHelper.GetInt("GAME_BUFF_MAX_COUNT");
        for (var i = 0; i < (count == 0 ? UsualSlotCount : count); i++)
        {
            if (Transform.Find($"Buff{i}") is not { } root)
                continue;
            root.SetShown(false);
            _slots.Add(new BuffWidget(root, root.FindPart("BuffTex")?.SceneObject.GetOrAddComponent<RawImage>()));
        }
    }

    protected override void OnUpdate()
    {
        TargetActor ??= Game.Instance.GetLocalPlayer();
        CollectBuffs();
        var hasChanged = false;
        for (var i = 0; i < _slots.Count; i++)
        {
            uint? id = i < _buffIds.Count ? _buffIds[i] : null;
            if (id == _slots[i].BuffId)
                continue;
            Show(_slots[i], id);
            hasChanged = true;
        }
        if (!hasChanged || TargetActor is null)
            return;
        Transform.Rect?.RebuildLayout();
        ClientEventMgr.FireWith(ClientEvent.CE_BUFF_LIST_CHANGE, TargetActor);
    }

    protected override void OnDestroyed()
    {
        TargetActor = null;
        _slots.Clear();
    }

    private void BeforeActorDestroy(CEventBaseArgs? args) => TargetActor = null;

    private void CollectBuffs()
    {
        _buffIds.Clear();
        if (TargetActor?.BuffCtrl?.AllBuffs is not { } buffs)
            return;
        foreach (var (id, buff) in buffs)
        {
            if (!string.IsNullOrEmpty(buff.OwnBuffInfo?.icon))
                _buffIds.Add(id);
        }
        _buffIds.Sort();
    }

    private void Show(BuffWidget slot, uint? buffId)
    {
        slot.BuffId = buffId;
        slot.Root.SetShown(buffId is not null);
        if (buffId is { } id)
            BuffImageLoader.Instance.LoadBuffIcon(slot.Image, $"{PictureFolder}/{TargetActor!.BuffCtrl!.AllBuffs[id].OwnBuffInfo!.icon}.png");
        else
            BuffImageLoader.Instance.RemoveBuffIcon(slot.Image);
    }
}
