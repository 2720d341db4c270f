using Hearth;

/// <summary>The effects of a model while it stands or runs; adds the component that plays them.</summary>
public class StateTriggerSetting : Behaviour
{
    /// <summary>States that can have effects.</summary>
    public enum StateType
    {
        STATE_NONE = 0,
        STATE_IDLE = 1,
        STATE_RUN = 2,
    }

    /// <summary>One effect of one state.</summary>
    public class TriggerSetting
    {
        [Stored] public StateType State = StateType.STATE_IDLE;
        [Stored] public string EffectPath = "";
        [Stored] public Transform? BindBone;
    }

    [Stored] public bool TriggerAuto = true;
    [Stored] public TriggerSetting[] TriggerSettings = [];

    protected override void OnCreated() => AssemblyBridge.Instance.ComponentEmployer?.AddComponent(SceneObject, "StateEffectPlayer");
}
