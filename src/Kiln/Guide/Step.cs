namespace Guide;

/// <summary>One step of a guide.</summary>
public partial class Step
{
    public uint GuideId;

    /// <summary>Place within its guide.</summary>
    public uint StepId;
}
