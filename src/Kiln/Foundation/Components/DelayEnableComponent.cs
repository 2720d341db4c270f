using Hearth;

/// <summary>Switches a scene object on or off after its delay.</summary>
public class DelayEnableComponent : DelayTimeComponent
{
    private SceneObject? _target;

    [Stored] public bool SetEnable;

    /// <summary>Null stands for the component's own object.</summary>
    public void SetEnableTarget(SceneObject? obj) => _target = obj;

    protected override void OnTimeEnd() => SceneObjectHelper.SetActive(_target.IsAlive() ? _target : SceneObject, SetEnable);
}
