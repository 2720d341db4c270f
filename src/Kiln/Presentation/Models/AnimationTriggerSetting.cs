using Hearth;

/// <summary>The effects and sounds of a model's animations; adds the components that play them.</summary>
public class AnimationTriggerSetting : Behaviour
{
    /// <summary>Loads the effects before they are first needed.</summary>
    [Stored] public bool IsPreLoad;

    [Stored] public TriggerSetting[] TriggerSettings = [];

    protected override void OnCreated()
    {
        var services = AssemblyBridge.Instance.ComponentEmployer;
        services?.AddComponent(SceneObject, "SkillEffectPlayer");
        services?.AddComponent(SceneObject, "AnimationController");
    }
}
