using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;
using zr;
using Timer = Utils.Timer;

/// <remarks>The person's animations, markers and voice.</remarks>
public partial class NpcPlayer
{
    private const string SelectMarker = "L_Effects/Templates/EF_SelectActor_2.template";
    private const int MostSelectMarkers = 5;
    private const float SelectMarkerHeight = 0.1f;
    private const string UseMarker = "Assets/Res/L_Effects/Templates/Scene/EF_caiji_ty.template";
    private const string UseMarkerName = "InteractEffect";

    private Timer? _relaxTimer;
    private Routine? _relaxing;
    private Routine? _appearing;
    private Routine? _farewell;
    private SceneObject? _selectMarker;
    private bool _isSelected;
    private float _voiceEndTime;

    /// <summary>Whether a task asks the player to use this thing.</summary>
    private bool WantsUseMarker => !IsDestroy && TaskHelper.GetNpcRelatedTasks(this, out var toDo, out _) && toDo.Count > 0;

    private Transform? ShownUseMarker => Trans?.Find(UseMarkerName);

    public void OnTaskChanged() => UpdateInteractEffect();

    /// <summary>Shows or hides the ring at the person's feet, which marks whom the player is talking to.</summary>
    public void SetSelectEffect(bool show)
    {
        if (_isSelected == show)
            return;

        _isSelected = show;
        EngineObject.Destroy(_selectMarker);
        _selectMarker = null;
        if (show)
            EffectManager.Instance.GetEffectEmitter(SelectMarker, MostSelectMarkers).CreateInstance(WearSelectMarker);
    }

    /// <summary>Plays one of the person's voices. Returns the index of the voice; -1 if there is none.</summary>
    public int PlayRandomVoice()
    {
        if (Define is not { VoiceIds: [_, ..] voices })
            return -1;

        var index = Application.Random.Range(0, voices.Count);
        PlayDialogVoice(voices[index]);
        return index;
    }

    /// <summary>Says a line, unless the person's last one is still playing.</summary>
    public void PlayDialogVoice(uint voiceId)
    {
        if (Application.Clock.Time >= _voiceEndTime)
            ActorVoice.Say(voiceId, Trans?.SceneObject, seconds => _voiceEndTime = Application.Clock.Time + seconds);
    }

    private void WearSelectMarker(SceneObject marker)
    {
        if (!_isSelected || _selectMarker.IsAlive() || !Trans.IsAlive())
        {
            EngineObject.Destroy(marker);
            return;
        }

        _selectMarker = marker;
        marker.Transform.SetParent(Trans, false);
        marker.Transform.LocalPosition = new Vector3(0, SelectMarkerHeight, 0);
    }

    private void UpdateInteractEffect()
    {
        if (!IsUsable)
            return;

        if (!WantsUseMarker)
            EngineObject.Destroy(ShownUseMarker?.SceneObject);
        else if (ShownUseMarker == null)
            ResourceLoader.Instance?.LoadTemplateAsync(UseMarker, WearUseMarker);
    }

    /// <summary>Attaches the marker. During loading, the task may have progressed, or a second marker may have arrived.</summary>
    private void WearUseMarker(SceneObject? marker)
    {
        if (marker == null)
            return;
        if (!WantsUseMarker || ShownUseMarker != null)
        {
            EngineObject.DestroyNow(marker);
            return;
        }

        marker.Name = UseMarkerName;
        marker.Transform.SetParent(Trans, false);
        marker.Transform.LocalPosition = Vector3.Zero;
        marker.Transform.LocalScale = new Vector3(DBTextResource.ParseF_s(Param(Use.MarkerScale), 1));
    }

    private void NameAnimations(NpcDefine define)
    {
        Name(EAnimation.idle, define.IdleAni);
        Name(EAnimation.create, define.CreateAni);
        Name(EAnimation.delete, define.DelAni);
        Name(EAnimation.relax, define.RelaxAni);
        Name(EAnimation.idle_after_interaction, define.IdleAfterInteraction);

        void Name(EAnimation kind, string clip) => m_AnimationMaps[(int)kind] = new AnimationOptions { Name = clip };
    }

    /// <summary>Stops an idle person, which restarts the idle animation.</summary>
    private void StopWhenIdle()
    {
        if (IsIdle())
            Stop();
    }

    /// <summary>Plays the entrance animation even off screen, or a player who turned round later would see the person appear only then.</summary>
    private void PlayCreation()
    {
        if (Define is not { CreateAni.Length: > 0 } define)
            return;

        _appearing?.Stop();
        _appearing = MainGame.HeartBehavior?.StartRoutine(Switch(define.CreateAni, define.IdleAni));
        AnimationCtrl?.CullMode = AnimatorCulling.Always;
    }

    private void StartRelaxing(NpcDefine define)
    {
        if (define is not { RelaxIntervalTime: > 0, RelaxAni.Length: > 0 })
            return;

        var milliseconds = define.RelaxIntervalTime * 1000;
        _relaxTimer = new Timer(milliseconds, true, milliseconds, (float _) => Relax());
    }

    private void Relax()
    {
        _relaxing?.Stop();
        if (Define is { } define)
            _relaxing = MainGame.HeartBehavior?.StartRoutine(Switch(define.RelaxAni, define.IdleAni));
    }

    private IEnumerator Switch(string from, string to)
    {
        if (from.Length > 0)
        {
            CrossFade(from);

            // A newly loaded model knows the lengths of its clips only from the next frame.
            yield return null;
            yield return new WaitForSeconds(GetAnimationLength(from) - Application.Clock.Delta);
        }
        if (to.Length > 0)
            CrossFade(to);
    }

    private void StopAnimationSwitches()
    {
        _relaxTimer?.Destroy();
        _relaxing?.Stop();
        _appearing?.Stop();
        (_relaxTimer, _relaxing, _appearing) = (null, null, null);
    }
}
