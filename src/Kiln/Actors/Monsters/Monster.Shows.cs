using System.Collections;
using System.Numerics;
using Hearth;
using zr;
using static zr.MaterialEffectCtrl;

/// <remarks>A monster's entrance and death shows. While one plays, the monster cannot be selected, and few kinds can be hit.</remarks>
public partial class Monster
{
    /// <summary>Seconds that a corpse takes to dissolve.</summary>
    public const float DissolveTime = 5;

    private const int DeathWithShow = 1;
    private const float DeathShowTime = 1;
    private const int MostDeathEffects = 5;

    /// <summary>How the next death is shown; the server sends this with the death.</summary>
    public int DeathShowCode;

    /// <summary>The effect of the death show, kept for the next one.</summary>
    public SceneObject? DeathCreateGo;

    private Routine? _entrance;
    private bool _isInShow;

    public override void OnResLoaded()
    {
        base.OnResLoaded();
        EndShow();
        if (!IsDestroy)
            _entrance = MainGame.HeartBehavior?.StartRoutine(WaitForSwitchAnim(RoleHelp.FindRow(TypeIdx)?.create_ani ?? ""));
    }

    /// <summary>Plays the entrance. The monster stays at size zero until its first pose is ready.</summary>
    public IEnumerator WaitForSwitchAnim(string animation)
    {
        _isInShow = true;
        if (animation.Length > 0 && !IsDead())
        {
            Play(animation);
            yield return Wait.EndOfFrame;
            transform?.LocalScale = m_actorScale;
            yield return new WaitForSeconds(GetAnimationLength(animation));
        }
        else
        {
            transform?.LocalScale = m_actorScale;
        }

        // The monster may have come into view walking, fighting or dead.
        if (IsIdle())
            CrossFade(GetIdleAniOptions());
        if (BeSummonedType == BeSummonType.BE_SUMMON_BY_PLAYER)
            ActiveAI(true);
        _isInShow = false;
        if (IsShowBossBubble)
            ClientEventMgr.Fire(ClientEvent.CE_BOSS_SHOW_BUBBLE, new CEventActorArgs(this));
    }

    public override bool Kill()
    {
        if (DeathShowCode != DeathWithShow)
            return KillNow();

        _isInShow = true;
        ActorManager.Instance?.StartRoutine(ShowCreateFx());
        return true;
    }

    /// <summary>Plays the death show: the monster vanishes in an effect, and then dies.</summary>
    public IEnumerator ShowCreateFx()
    {
        if (RoleHelp.GetCreateFx(TypeIdx) is { Length: > 0 } effectName)
        {
            StartDeathEffect(effectName);
            yield return new WaitForSeconds(DeathShowTime);
            transform?.LocalScale = Vector3.Zero;
        }
        if (!IsDestroy)
            KillNow();
    }

    public virtual void AfterKill()
    {
        if (IsWorldBoss())
            m_MatEffectCtrl?.AddEffectMat(float.MaxValue, MAT_TYPE.DEAD_TOMBSTONE, Priority.TOMB);
        else
            m_MatEffectCtrl?.AddEffectMat(DissolveTime, MAT_TYPE.DEAD_DISSOLVE, Priority.DEAD);
        ClientEventMgr.FireWith(ClientEvent.CE_MONSTERDEAD, UID);
    }

    public override void Destroy()
    {
        base.Destroy();
        EndShow();
        DeathShowCode = 0;
        _hpBarTimer?.Destroy();
    }

    private bool KillNow()
    {
        var died = base.Kill();
        AfterKill();
        EndShow();
        return died;
    }

    private void EndShow()
    {
        _entrance?.Stop();
        _entrance = null;
        _isInShow = false;
    }

    /// <param name="name">Name of a constant in <see cref="ResPath"/>.</param>
    private void StartDeathEffect(string name)
    {
        if (DeathCreateGo.IsAlive())
        {
            DeathCreateGo.SetActive(false);
            DeathCreateGo.SetActive(true);
        }
        else if (typeof(ResPath).GetField(name)?.GetValue(null) is string path)
        {
            EffectManager.Instance.GetEffectEmitter(path, MostDeathEffects).CreateInstance(KeepDeathEffect);
        }
    }

    private void KeepDeathEffect(SceneObject? effect)
    {
        if (!effect.IsAlive() || transform is not { } place)
        {
            EngineObject.Destroy(effect);
            return;
        }

        DeathCreateGo = effect;
        effect.Transform.SetParent(place);
        effect.Transform.LocalPosition = Vector3.Zero;
        effect.Transform.LocalScale = RoleHelp.GetCreateFxScale(TypeIdx);
        effect.SetActive(true);
    }
}
