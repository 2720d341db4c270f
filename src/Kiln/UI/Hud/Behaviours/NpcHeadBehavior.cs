/*
 * Keeps one mark above a person, chosen from the tasks that concern them. A TASK_CHANGED event
 * only sets _isDirty; Update calls BuildIcons, which does the work once the flag is set and the
 * model is loaded, so several events between two updates cost one rebuild. BuildIcons picks a
 * single task, ChooseMark turns it into a template path, and BuildTaskStateIcon replaces the mark.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Shows above a person whether there is a task to accept, one in progress, or one to hand in.</summary>
[ScriptVisible]
public class NpcHeadBehavior(NpcPlayer owner) : IActorBehavior(owner)
{
    public const string TASK_ACCEPT_STATE_ICON_TEMPLATE = "Assets/Res/L_Effects/Templates/UI/EF_UI_H_WH_test.template";
    public const string TASK_DOING_STATE_ICON_TEMPLATE = "Assets/Res/L_Effects/Templates/UI/EF_UI_B_WH_test.template";
    public const string TASK_DONE_STATE_ICON_TEMPLATE = "Assets/Res/L_Effects/Templates/UI/EF_UI_H_TH_test.template";

    private static readonly Vector3 _aboveName = new(0, 60, 0);

    /// <summary>
    /// Starts as true so that the first mark appears without waiting for a task event.
    /// </summary>
    private bool _isDirty = true;
    private UI3DSceneObject? _mark;

    /// <summary>
    /// Falls back to 0 if the owner is no NpcPlayer or has no data.
    /// </summary>
    private uint NpcId => (uint)((mOwner as NpcPlayer)?.NpcData?.Id ?? 0);

    public override void InitBehaviors() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.TASK_CHANGED, OnTaskUpdate);

    public override void UnInitBehaviors()
    {
        base.UnInitBehaviors();
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.TASK_CHANGED, OnTaskUpdate);
        EngineObject.Destroy(_mark);
        _mark = null;
    }

    public override void Update() => BuildIcons();

    public override void EnableBehaviors(bool enable)
    {
        if (_mark.IsAlive())
            _mark.Enabled = enable;
    }

    public void OnTaskUpdate(CEventBaseArgs? args) => _isDirty = true;

    /// <summary>Rebuilds the mark after the tasks have changed. Waits until the person's model is loaded.</summary>
    public void BuildIcons()
    {
        // Returning here leaves _isDirty set, so the next Update tries again until the model is
        // loaded.
        if (!_isDirty || mOwner is not NpcPlayer { Define: not null, IsResLoaded: true } person)
            return;
        person.GetBehavior<TextNameBehavior>()?.HeadOffset = new Vector3(0, person.Height, 0);
        var tasks = TaskManager.Instance.GetNpcRelateCurrentStepTasks(NpcId, 0);
        // The state decides before the position in the list: with DONE, DOING, ACCEPT in that
        // order, the DONE task is taken. Among tasks found by the same search the last one wins.
        // An empty list gives null, which is still passed on, because ChooseMark can return a mark
        // without a task.
        BuildTaskStateIcon(
            tasks.FindLast(task => task.State == GameConst.QUEST_STATE_DONE)
            ?? tasks.FindLast(task => task.State is GameConst.QUEST_STATE_ACCEPT or GameConst.QUEST_STATE_FAIL)
            ?? tasks.FindLast(task => task.State == GameConst.QUEST_STATE_DOING)
            ?? tasks.FirstOrDefault());
        _isDirty = false;
    }

    public void BuildTaskStateIcon(Task? task)
    {
        // The old mark goes before the new one is chosen, so a person for whom ChooseMark returns
        // null ends up with none.
        EngineObject.DestroyNow(_mark);
        _mark = null;
        if (ChooseMark(task) is not { } path || mOwner?.GetModelParent() is not { } carrier)
            return;
        _mark = carrier.AddComponent<UI3DSceneObject>();
        _mark.ResetStyleInfo(new UI3DSceneObject.StyleInfo
        {
            Offset = new Vector3(0, mOwner.Height, 0),
            ScreenOffset = _aboveName,
            TemplatePath = path,
        });
    }

    /// <summary>Whether the task is in progress and its current step is a talk with this person.</summary>
    public bool IsDialogueNpc(Task task) =>
        task is { IsInProgress: true, CurrentStep: { Goal: GameConst.GOAL_TALK } step } && step.NpcId == NpcId;

    /// <summary>
    /// A bounty, guild or escort task on offer outranks the state of the given task. A task in
    /// progress normally gets the "doing" template, but the "accept" one if its current step is a
    /// talk with this person. Null, for no task or another state, means no mark.
    /// </summary>
    private string? ChooseMark(Task? task)
    {
        if (NpcHelper.NpcCanAcceptBountyTask(NpcId) || NpcHelper.NpcCanAcceptGuildTask(NpcId) || NpcHelper.NpcCanAcceptEscortTask(NpcId))
            return TASK_ACCEPT_STATE_ICON_TEMPLATE;
        return task?.State switch
        {
            GameConst.QUEST_STATE_ACCEPT => TASK_ACCEPT_STATE_ICON_TEMPLATE,
            GameConst.QUEST_STATE_DOING => IsDialogueNpc(task) ? TASK_ACCEPT_STATE_ICON_TEMPLATE : TASK_DOING_STATE_ICON_TEMPLATE,
            GameConst.QUEST_STATE_DONE => TASK_DONE_STATE_ICON_TEMPLATE,
            _ => null,
        };
    }
}
