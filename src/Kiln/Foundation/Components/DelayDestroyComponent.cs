/// <summary>Destroys its scene object after its delay.</summary>
public class DelayDestroyComponent : DelayTimeComponent
{
    protected override void OnTimeEnd() => Destroy(SceneObject);
}
