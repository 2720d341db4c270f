using System.Numerics;
using Hearth;
using Net;
using zr;
using static DBEscortPath;

namespace DesignerTasks;

/// <summary>Holds the escorted actor and the points of its path. While the tree's own actor is confused, makes it stray and fails.</summary>
public class ActionEscortDataManager : ActorAction
{
    private const float StraySeconds = 0.2f;
    private const int StrayRange = 360;

    /// <summary>Stored, but never used.</summary>
    [Stored] public string WindowName = "";

    /// <summary>Kinds of monster; the first one present is escorted.</summary>
    [Stored] public List<int> ActorIds = [];

    private EPathType _path = EPathType.Main;
    private bool _isReady;
    private float? _sinceStray;

    public Actor? EscortActor { get; private set; }

    /// <summary>The points of the path, from west to east.</summary>
    public List<Vector3> TargetPoints { get; } = [];

    /// <summary>Adds the path's points; those of earlier calls stay.</summary>
    public void SetTargetPoints(EPathType path)
    {
        if (_path == EPathType.None)
        {
            GameDebug.LogError("mCurPathIndex Error! -> " + _path);
            return;
        }

        _path = path;
        if (path is EPathType.Up or EPathType.Down)
        {
            AddPoint(EPathType.Finish, share: 0);
            AddPoint(path, share: 0.5f);
        }
        else if (path == EPathType.Main)
        {
            AddPoint(path, share: 0);
        }
        TargetPoints.Sort((a, b) => a.X.CompareTo(b.X));
    }

    protected override void OnWoken()
    {
        base.OnWoken();
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_ESCORT_PATH_SELECT, OnEscortPathSelect);
        Game.Instance.On<S2CDungeonEscortPathPop>(LeaveToScripts);
    }

    protected override void OnTreeComplete()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_ESCORT_PATH_SELECT, OnEscortPathSelect);
        Game.Instance.Off<S2CDungeonEscortPathPop>(LeaveToScripts);
    }

    protected override void OnStarted()
    {
        if (_isReady)
            return;

        TargetPoints.Clear();
        SetTargetPoints(_path);
        EscortActor = ActorIds.SelectMany(id => ActorManager.Instance!.GetMonsterSetByActorId((uint)id).Values).FirstOrDefault() ?? EscortActor;
        _isReady = TargetPoints.Count > 0 && EscortActor != null;
    }

    protected override bool Act(BehaviourAI ai)
    {
        if (!ai.AIFunction.ConditionIsInChaosState())
            return TargetPoints.Count > 0 && EscortActor != null;

        ai.Machine.SwitchToState(BehaviourMachine.State.EMPTY);
        if (_sinceStray < StraySeconds)
        {
            _sinceStray += Application.Clock.Delta;
            return false;
        }

        var way = new Vector3(Application.Random.Range(-StrayRange, StrayRange), 0, Application.Random.Range(-StrayRange, StrayRange));
        ai.RunningProperty.SelfActor!.MoveCtrl?.TryWalkAlong(way == Vector3.Zero ? way : Vector3.Normalize(way));
        _sinceStray = 0;
        return false;
    }

    private void LeaveToScripts(S2CDungeonEscortPathPop message)
    {
    }

    private void OnEscortPathSelect(CEventBaseArgs? args)
    {
        if (args?.arg is { } choice)
            SetTargetPoints((EPathType)DBTextResource.ParseI(choice.ToString()));
    }

    /// <param name="share">Position along the path, as a share of its length.</param>
    private void AddPoint(EPathType path, float share)
    {
        if (DBManager.Instance.GetDB<DBEscortPath>()?.GetPathPointsInfo(path)?.points is [_, ..] points)
            TargetPoints.Add(points[(int)(points.Count * share)] / Fight.WireScale);
    }
}

/// <summary>Follows the escorted actor while there is nobody to fight.</summary>
public class ActionEscortWalkTargetPath : ActorAction
{
    [Stored] public float nearRadius = 3;
    [Stored] public float farRadius = 10;

    /// <summary>Name of the task that this one switches off when it starts.</summary>
    [Stored] public string WaitName = "";

    /// <summary>Name of the tree's <see cref="ActionEscortDataManager"/>.</summary>
    [Stored] public string DataName = "";

    private TreeTask? _wait;
    private ActionEscortDataManager? _data;

    /// <summary>A point near the escorted actor, for trees and scripts to read.</summary>
    public Vector3 TargetPos { get; private set; }

    protected override void OnWoken()
    {
        base.OnWoken();
        (_wait, _data) = (Tree.FindTask(WaitName), Tree.FindTask(DataName) as ActionEscortDataManager);
    }

    protected override void OnStarted()
    {
        _wait?.Disabled = true;
        TargetPos = AIHelper.GetActorRangeRandomPosition(_data?.EscortActor, nearRadius, farRadius);
    }

    protected override bool Act(BehaviourAI ai)
    {
        if (ai.Machine.IsWalking || _data == null)
            return false;

        ai.RunningProperty.FollowActor ??= _data.EscortActor;
        if (ai.RunningProperty.FollowActor == null || ai.IsHaveTarget)
            return false;

        ai.Machine.SwitchToState(BehaviourMachine.State.FOLLOW);
        return true;
    }
}
