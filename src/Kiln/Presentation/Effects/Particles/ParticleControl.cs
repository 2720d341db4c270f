using System.Numerics;
using Hearth;
using zr;

/// <summary>Changes an effect's size and speed.</summary>
public class ParticleControl : Behaviour, IReused
{
    /// <summary>A particle system's values before the first change.</summary>
    public readonly record struct ParticleInfo(
        ParticleSystem System, float m_StartSize, float m_StartSpeed, float m_StartDelay, ParticleScaling Scaling);

    private ParticleInfo[]? _systems;
    private Animator[] _animators = [];

    public float Scale
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            Transform.LocalScale = new Vector3(value);
            foreach (var (system, size, speed, _, _) in Systems())
            {
                // Sizes and speeds are multiplied here, so the object's scale must not be applied again.
                system.Scaling = ParticleScaling.Shape;
                (system.StartSize, system.StartSpeed) = (size * value, speed * value);
            }
        }
    } = 1;

    /// <summary>Whichever of scale and speed was set last decides how fast particles start.</summary>
    public float Speed
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            foreach (var (system, _, speed, delay, _) in Systems())
            {
                system.StartSpeed = speed * value;
                if (value != 0)
                    system.StartDelay = delay / value;
            }

            foreach (var animator in _animators)
                animator.Speed = value;
        }
    } = 1;

    public void before_recycle()
    {
        Scale = Speed = 1;
        foreach (var info in _systems ?? [])
            info.System.Scaling = info.Scaling;
    }

    private ParticleInfo[] Systems()
    {
        if (_systems is not null)
            return _systems;
        _animators = GetComponentsInChildren<Animator>(includeInactive: true);
        return _systems = Array.ConvertAll(
            GetComponentsInChildren<ParticleSystem>(includeInactive: true),
            system => new ParticleInfo(system, system.StartSize, system.StartSpeed, system.StartDelay, system.Scaling));
    }
}
