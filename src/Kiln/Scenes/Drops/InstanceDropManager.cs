using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Knows the drops in the scene, and finds places for new ones.</summary>
[ScriptVisible]
public class InstanceDropManager : Singleton<InstanceDropManager>
{
    /// <summary>How far from a drop's point to search for walkable ground.</summary>
    internal const float GroundSearchRange = 30;

    private const string TemplatePath = "Assets/Res/Core/DropObject/DropObject.template";

    /// <summary>The spiral of places starts at this angle in radians; its radius is angle times step.</summary>
    private const int SpiralStart = 10;
    private const float SpiralStep = 0.1f;

    private SceneObject? _template;

    /// <summary>Drops in order of arrival; null before the first.</summary>
    public List<DropComponent>? Drops { get; private set; }

    public int DropNum => Drops?.Count ?? 0;

    public int MaxDropNum { get; } = GameConstHelper.GetInt("GAME_DROP_MAX_NUM");

    /// <summary>The player has picked up as much as this scene allows.</summary>
    public bool CurIsUpCount { get; set; }

    /// <summary>Loaded when the game starts; null until then.</summary>
    public SceneObject? DropObjectTemplate
    {
        get
        {
            if (!_template.IsAlive())
            {
                _template = ResourceLoader.Instance?.try_load_cached_asset(TemplatePath) as SceneObject;
                _template?.SetActive(false);
            }
            return _template;
        }
    }

    private static Vector3? PlayerPosition => Game.Instance.GetLocalPlayer()?.Trans?.Position;

    public void RegisterAllMessages() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SWITCHINSTANCE, _ => Reset());

    public void Reset()
    {
        CurIsUpCount = false;
        DestroyAllDrops();
    }

    /// <summary>The instance's drop behaviour gets an event for each drop, and takes its object back.</summary>
    public void DestroyAllDrops()
    {
        if (Drops is null)
            return;

        var ids = Pool<uint>.List.New();
        ids.AddRange(Drops.Where(drop => drop.DropInfo is not null).Select(drop => drop.Id));
        foreach (var id in ids)
            ClientEventMgr.FireWith(ClientEvent.CE_DESTROY_DROP, id);
        Pool<uint>.List.Free(ids);
        Drops.Clear();
    }

    public void AddDrop(DropComponent? drop)
    {
        if (drop is null)
            return;
        if (GetDrop(drop.Id) is not null)
        {
            GameDebug.LogError("重复的掉落，id为" + drop.Id);
            return;
        }

        (Drops ??= []).Add(drop);

        // The guide of a task may want to fetch the drop on the way.
        if (TargetPathManager.Instance.IsNavigating && !InstanceManager.Instance.IsAutoFighting
            && TaskManager.Instance.NavigatingTask is { } task && SceneHelp.Instance.IsInWildInstance())
        {
            TaskHelper.TaskGuide(task);
        }
    }

    public void RemoveDrop(DropComponent? drop)
    {
        if (drop is null)
            GameDebug.LogError("Error in remove drop, drop is null!!!");
        else
            Drops?.Remove(drop);
    }

    public DropComponent? GetDrop(uint dropId)
    {
        for (var i = 0; i < DropNum; i++)
        {
            if (Drops![i].Id == dropId)
                return Drops[i];
        }
        return null;
    }

    /// <summary>The next place on a spiral around the point, or around the player if the point is zero.</summary>
    /// <param name="count">Not used: the number of drops in the scene decides.</param>
    public Vector3 GenerateDropPosition(Vector3 pos, int count)
    {
        var player = PlayerPosition;
        var centre = pos == Vector3.Zero ? player ?? pos : pos;
        var angle = DropNum + SpiralStart;
        var (sin, cos) = MathF.SinCos(angle);
        var wanted = centre with { Y = player?.Y ?? 0 } + new Vector3(cos, 0, sin) * (SpiralStep * angle);

        var walkable = InstanceHelper.ClampInWalkableRange(wanted, GroundSearchRange);
        var height = PhysicsHelp.GetHeight(walkable.X, walkable.Z);
        return walkable with { Y = height <= PhysicsHelp.ILLEGAL_HEIGHT + 1 ? player?.Y ?? height : height };
    }

    /// <summary>The nearest drop that the player may pick up by touch; null while he must wait after his last request.</summary>
    public DropComponent? GetNearestDrop(float range)
    {
        if (IsInPickCd() || PlayerPosition is not { } player || Drops is null)
            return null;

        DropComponent? nearest = null;
        var least = float.MaxValue;
        foreach (var drop in Drops)
        {
            var distance = Vector3.Distance(player, drop.Transform.Position);
            if (drop is { CanPick: true, IsBossChip: false } && distance <= range && distance < least)
                (nearest, least) = (drop, distance);
        }
        return nearest;
    }

    public bool IsInPickCd() =>
        Game.Instance.GetFSM()?.GetCurState() is CommonLuaInstanceState { DataBossBehaviour: not null, DropBehaviour.IsInCD: true };
}
