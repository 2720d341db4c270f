using Hearth;

/// <summary>The effects and sounds that go with a model's animations; it brings the components that play them.</summary>
public class AnimationTriggerSetting : Behaviour
{
    /// <summary>The effects are loaded before they are first needed.</summary>
    [Stored] public bool IsPreLoad;

    [Stored] public TriggerSetting[] TriggerSettings = [];

    protected override void OnCreated()
    {
        var services = AssemblyBridge.Instance.ComponentEmployer;
        services?.AddComponent(SceneObject, "SkillEffectPlayer");
        services?.AddComponent(SceneObject, "AnimationController");
    }
}
