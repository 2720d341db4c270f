namespace zr;

/// <summary>Destroys the holder of an emitter's effect after a time, and keeps the effect for reuse unless it was hidden.</summary>
public class EffectLifetime : DelayDestroyComponent
{
    protected override void OnTimeEnd()
    {
        if (IsUsable)
            EffectEmitter.DestroyHolder(SceneObject);
        else
            base.OnTimeEnd();
    }

    /// <summary>Ends the effect early: while its pooled model is hidden, the timer would stand still and the effect would keep its slot.</summary>
    protected override void OnDisabled() => OnStop();
}
