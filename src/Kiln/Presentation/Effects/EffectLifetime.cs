namespace zr;

/// <summary>Ends an object that holds an emitter's effect, and keeps the effect for reuse.</summary>
public class EffectLifetime : DelayDestroyComponent
{
    protected override void OnTimeEnd()
    {
        if (IsUsable)
            EffectEmitter.DestroyHolder(SceneObject);
        else
            base.OnTimeEnd();
    }

    /// <summary>On a pooled model the timer would stop and the effect would keep its slot.</summary>
    protected override void OnDisabled() => OnStop();
}
