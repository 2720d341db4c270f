using System.Collections;
using Hearth;
using zr;

public partial class SkillEffectPlayer
{
    private const string WindowLayer = "UI";
    private const string WorldLayer = "Default";

    /// <summary>Part of the paths of the marks that warn of a boss's attack; models without an actor do not show these.</summary>
    private const string BossWarning = "EF_boss_yujing";

    /// <summary>Sorting order of effects played without an actor.</summary>
    public int mOrder;

    /// <summary>Layer of effects played without an actor.</summary>
    public string mLayer = WorldLayer;

    /// <summary>Plays an entry, even while <see cref="IsEnable"/> is false.</summary>
    public void PlayEffectWithAnotherTriggerSet(TriggerSetting? trigger)
    {
        if (trigger != null)
            StartDetached(LoadSKillEffectWithNoActor(trigger));
    }

    /// <summary>Plays the movement's entries at once, up to the first that is not allowed.</summary>
    public void PlayEffectWithNoActor(string aniName)
    {
        foreach (var entry in TriggerSettings ?? [])
        {
            if (entry?.Animation?.Name != aniName)
                continue;
            if (!Allows(entry))
                return;

            if (entry.EffectPath.Length > 0)
            {
                PlayEffectWithAnotherTriggerSet(entry);
            }
            else if (entry.Audio != null)
            {
                AudioManager.Instance.StopAuidoClip();
                AudioManager.Instance.PlayAudio(entry.Audio, false, null);
            }
        }
    }

    public IEnumerator LoadSKillEffectWithNoActor(TriggerSetting entry)
    {
        var path = entry.SuitEffectPath(low: true);
        if (path.Contains(BossWarning, StringComparison.Ordinal))
            yield break;

        // All casters share a skill row's entry, which may hold another caster's bone by the time the effect has loaded.
        var (bone, user, loaded) = (entry.BindBone, _user, new ObjectWrapper());
        yield return EffectPool.Rent(path, KeyOf(path), loaded);
        if (loaded.obj is not SceneObject effect || !TryPlace(effect, entry, bone, user))
            yield break;

        FitIntoWindow(effect);
        if (PlaySound(entry) is not 0 and var sound)
            _soundId = sound;
        Run(new EffectInfo(entry, effect, _soundId, CountedBy: null), 1);
    }

    public void PreLoadSkillEffect(TriggerSetting effect_trigger, Action<SceneObject>? callBack) =>
        StartDetached(PreLoadEffect(effect_trigger, callBack));

    /// <summary>Puts a copy of the effect into the pool.</summary>
    public IEnumerator PreLoadEffect(TriggerSetting entry, Action<SceneObject>? callBack)
    {
        var path = entry.SuitEffectPath(low: true);
        if (path.Length == 0)
            yield break;

        var loaded = new ObjectWrapper();
        yield return EffectPool.Rent(path, KeyOf(path), loaded);
        if (loaded.obj is not SceneObject effect)
            yield break;
        Return(effect);
        callBack?.Invoke(effect);
    }

    /// <summary>The pool's key: copies changed for a window are kept apart from the world's.</summary>
    private string KeyOf(string path) => mLayer == WindowLayer ? $"UI_{path}" : path;

    private void FitIntoWindow(SceneObject effect)
    {
        if (mOrder < 1 && mLayer == WorldLayer)
            return;

        foreach (var renderer in effect.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            renderer.SortingOrder = mOrder;
            renderer.SceneObject.Layer = Layers.IndexOf(mLayer);
        }
        if (mLayer != WindowLayer)
            return;
        foreach (var animator in effect.GetComponentsInChildren<Animator>(includeInactive: true))
            animator.Culling = AnimatorCulling.Always;
    }
}
