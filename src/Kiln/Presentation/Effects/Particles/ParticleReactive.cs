using Hearth;

/// <summary>Restarts everything below it once, before its first frame.</summary>
public class ParticleReactive : Behaviour
{
    protected override void OnStart()
    {
        var active = SceneObject.ActiveSelf;
        SceneObject.SetActive(!active);
        SceneObject.SetActive(active);
    }
}
