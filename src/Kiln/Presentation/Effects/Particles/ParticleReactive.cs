using Hearth;

/// <summary>Restarts all child objects once, before the first frame.</summary>
public class ParticleReactive : Behaviour
{
    protected override void OnStart()
    {
        var active = SceneObject.ActiveSelf;
        SceneObject.SetActive(!active);
        SceneObject.SetActive(active);
    }
}
