using Hearth;

/// <summary>Restarts its object, with everything below it, once before the first frame.</summary>
public class ParticleReactive : Behaviour
{
    protected override void OnStart()
    {
        var active = SceneObject.ActiveSelf;
        SceneObject.SetActive(!active);
        SceneObject.SetActive(active);
    }
}
