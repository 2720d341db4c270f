namespace zr;

/// <summary>Ends an object that holds an emitter's effect, and saves the effect for its next use.</summary>
public class EffectLifetime : DelayDestroyComponent
{
    protected override void OnTimeEnd()
    {
        if (IsUsable)
            EffectEmitter.DestroyHolder(SceneObject);
        else
            base.OnTimeEnd();
    }

    /// <summary>On a model that goes to its pool the time would stand still, and the effect's place stay taken.</summary>
    protected override void OnDisabled() => OnStop();
}
