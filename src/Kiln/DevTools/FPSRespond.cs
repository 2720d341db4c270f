using Hearth;

/// <summary>Watches the frame rate for developers. Not built yet.</summary>
public partial class FPSRespond : Behaviour
{
    /// <summary>Seconds between two looks.</summary>
    public float UpdateWaitTime { get; set; }
}
