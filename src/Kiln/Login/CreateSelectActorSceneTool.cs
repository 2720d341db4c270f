using Hearth;

/// <summary>The two stages of the login scene and their cameras.</summary>
public partial class CreateSelectActorSceneTool : Behaviour
{
    public static CreateSelectActorSceneTool? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    /// <summary>Places the stages for the state of the login.</summary>
    public void UpdateCreateActorsNodeState()
    {
    }

    public void SetCameraFar(bool is_far)
    {
    }
}
