using System.Numerics;
using Hearth;
using static zr.FightEffectHelp;

/// <summary>Moves a fight number: it springs up, rests, then drifts away from the attacker and fades.</summary>
/// <remarks>Its path on the screen is fixed when it starts, so it does not follow the camera.</remarks>
[ScriptVisible]
public class UIFightDamageWordAnimComponent : Behaviour
{
    /// <summary>The stages of the flight.</summary>
    public enum FightWordAnimStep
    {
        None = 0,

        /// <summary>Rising.</summary>
        Step1 = 1,

        /// <summary>Resting.</summary>
        Step2 = 2,

        /// <summary>Drifting away.</summary>
        Step3 = 3,
        End = 4,
    }

    /// <summary>Seconds of the three stages, the scale at the start, and the height at the end in world units.</summary>
    private readonly record struct Flight(float Up, float Rest, float Away, float StartScale, float EndHeight);

    private const float LargestScale = 1.2f;

    /// <summary>In world units: height and distance of the resting point from the start, and the total distance.</summary>
    private const float RestHeight = 0.5f;
    private const float RestDistance = 0.3f;
    private const float EndDistance = 1.8f;

    private static readonly Flight _plain = new(0.3f, 0.1f, 0.5f, 0.5f, 0.8f);
    private static readonly Flight _critical = new(0.2f, 0.2f, 0.5f, 0.3f, 1);

    private CanvasGroup[] _groups = [];
    private Flight _flight = _plain;
    private float _timeScale = 1;
    private FightWordAnimStep _step;
    private float _seconds;
    private Vector3 _start;
    private Vector3 _rest = Vector3.One;
    private Vector3 _end = Vector3.One;

    /// <summary>Starts the flight at the object's current position.</summary>
    public void Show(
        float displayTimeScale, Vector3 start_worldPosInScene, Vector3 attacker_world_pos, Vector3 defender_world_pos,
        FightEffectType effect_type, Vector2 screen_abs_offset)
    {
        (_step, _seconds) = (FightWordAnimStep.Step1, 0);
        if (HudPlacement.WorldCamera is not { } camera)
            return;
        _flight = effect_type is FightEffectType.CriticEnemyDamage or FightEffectType.CriticAttendantDamage ? _critical : _plain;
        _timeScale = displayTimeScale;
        var away = defender_world_pos == attacker_world_pos ? Vector3.Zero : Vector3.Normalize(defender_world_pos - attacker_world_pos);
        var offset = new Vector3(screen_abs_offset, 0);
        _start = zr.ui.wui.UIMainCtrl.MainCam?.WorldToScreen(Transform.Position) ?? default;
        _rest = camera.WorldToScreen(start_worldPosInScene + away * RestDistance + Vector3.UnitY * RestHeight) + offset;
        _end = camera.WorldToScreen(start_worldPosInScene + away * EndDistance + Vector3.UnitY * _flight.EndHeight) + offset;
    }

    protected override void OnCreated() => _groups = GetComponentsInChildren<CanvasGroup>();

    protected override void OnEnabled() => Fade(1);

    protected override void OnUpdate()
    {
        _seconds += Application.Clock.Delta;
        if (_step == FightWordAnimStep.Step1)
        {
            var part = Advance(_flight.Up);
            Transform.LocalScale = new Vector3(float.Lerp(_flight.StartScale, LargestScale, part));
            MoveTo(Vector3.Lerp(_start, _rest, part));
        }
        if (_step == FightWordAnimStep.Step2)
            Transform.LocalScale = new Vector3(float.Lerp(LargestScale, 1, Advance(_flight.Rest)));
        if (_step == FightWordAnimStep.Step3)
        {
            var part = Advance(_flight.Away);
            MoveTo(Vector3.Lerp(_rest, _end, part));
            Fade(1 - part);
        }
    }

    /// <summary>Returns the finished share of the stage, and begins the next stage at its end.</summary>
    private float Advance(float stageSeconds)
    {
        if (_seconds < stageSeconds * _timeScale)
            return _seconds / (stageSeconds * _timeScale);
        _seconds = 0;
        _step++;
        return 1;
    }

    private void MoveTo(Vector3 screen)
    {
        Transform.MoveToScreen(screen);
        Transform.Flatten();
    }

    private void Fade(float alpha)
    {
        foreach (var group in _groups)
            group.Alpha = alpha;
    }
}
