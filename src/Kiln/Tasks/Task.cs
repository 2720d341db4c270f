using System.Text;
using Hearth;

namespace zr;

/// <summary>A task that the player holds, as the server last reported it.</summary>
[ScriptVisible]
public class Task(TaskDefine task) : IComparable
{
    private const int FirstDynamicPriority = 99999;

    /// <summary>Counts down, so that the last changed task comes first among its equals.</summary>
    public static int CurDynamicShowPriority = FirstDynamicPriority;

    /// <summary>One of the QUEST_STATE constants.</summary>
    public uint State;

    /// <summary>One entry for each step.</summary>
    public List<StepProgress> StepProgresss = [];

    public uint StartTime;

    /// <summary>Smaller comes first.</summary>
    public int DynamicShowPriority = CurDynamicShowPriority;

    /// <summary>Whether the task is pinned above all others, until the next list of tasks or another task's progress.</summary>
    public bool IsOnTop = task.IsTemporaryOnTop;

    static Task() => Kiln.Singletons.Register(() => CurDynamicShowPriority = FirstDynamicPriority);

    /// <summary>Progress of one step.</summary>
    [ScriptVisible]
    public class StepProgress : IComparable
    {
        /// <summary>Counts from 1.</summary>
        public uint StepId;

        public uint CurrentValue;

        public int CompareTo(object? obj) => obj is StepProgress other ? StepId.CompareTo(other.StepId) : 1;
    }

    public TaskDefine Define { get; } = task;

    /// <summary>Counts from 0.</summary>
    public uint CurrentStepIndex { get; set; }

    public TaskDefine.TaskStep? CurrentStep => Define.GetStep((int)CurrentStepIndex);
    public TaskDefine.TaskStep? FirstStep => Define.GetStep(0);
    public TaskDefine.TaskStep? NextStep => Define.GetStep((int)CurrentStepIndex + 1);
    public string CurrentGoal => CurrentStep?.Goal ?? "";
    public StepProgress? CurrentStepProgress => GetStepProgress((int)CurrentStepIndex);
    public StepProgress? NextStepProgress => GetStepProgress((int)CurrentStepIndex + 1);
    public string CurrentStepFixedDescription => GetStepFixedDescription((int)CurrentStepIndex);

    /// <summary>Whether the task waits to be accepted; a failed task is offered again.</summary>
    public bool IsOffered => State is GameConst.QUEST_STATE_ACCEPT or GameConst.QUEST_STATE_FAIL;

    public bool IsInProgress => State == GameConst.QUEST_STATE_DOING;

    /// <summary>Whether the goals are met and the task waits to be handed in.</summary>
    public bool IsDone => State == GameConst.QUEST_STATE_DONE;

    /// <summary>Whether the task is done, or was handed in automatically without waiting.</summary>
    public bool HasMetItsGoals =>
        IsDone || (State == GameConst.QUEST_STATE_FIN && Define.AutoSubmitType == TaskDefine.EAutoSubmitType.Auto);

    /// <summary>Whether the task is handed in or void.</summary>
    public bool IsOver => State is GameConst.QUEST_STATE_FIN or GameConst.QUEST_STATE_INVALID;

    /// <summary>The person to see about an offered or finished task; null in all other states.</summary>
    public NpcScenePosition? WaitingNpc => IsOffered ? Define.ReceiveNpc : IsDone ? Define.SubmitNpc : null;

    public static void IncreaseCurDynamicShowPriority() => CurDynamicShowPriority--;

    public StepProgress? GetStepProgress(int stepIndex) =>
        stepIndex >= 0 && stepIndex < StepProgresss.Count ? StepProgresss[stepIndex] : null;

    public uint GetStepProgressValue(int stepIndex) => GetStepProgress(stepIndex)?.CurrentValue ?? 0;

    public string GetStepFixedDescription(int stepIndex) => Define.GetStepFixedDescription(stepIndex);

    /// <summary>The order of the task bar: negative if this task comes first.</summary>
    public int CompareTo(object? targetObj) => targetObj is Task other ? BarOrder().CompareTo(other.BarOrder()) : -1;

    /// <summary>Does nothing: only the server changes a task.</summary>
    public void Update()
    {
    }

    public override string ToString()
    {
        var text = new StringBuilder("progress:{");
        for (var i = 0; i < StepProgresss.Count; i++)
            text.Append($"[{i}]:{StepProgresss[i]}");
        text.Append('}');
        if (FirstStep != null)
            text.Append($",first_step:{{{FirstStep}}}");
        if (NextStep != null)
            text.Append($",next_step:{{{NextStep}}}");
        return text.ToString();
    }

    /// <summary>Puts the task above its equals in the task bar; title tasks keep their place.</summary>
    internal void Raise()
    {
        if (Define.Type == GameConst.QUEST_TITLE)
            return;

        IncreaseCurDynamicShowPriority();
        DynamicShowPriority = CurDynamicShowPriority;
    }

    /// <summary>The first different value decides, and smaller comes first.</summary>
    private (bool, bool, byte, int, byte, uint) BarOrder() =>
        (!IsOnTop, !IsDone, Define.ShowPriority2, DynamicShowPriority, Define.ShowPriority, Define.SubType);
}
