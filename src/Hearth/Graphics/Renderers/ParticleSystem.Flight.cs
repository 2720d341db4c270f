using System.Numerics;

namespace Hearth;

/// <summary>Creates, moves and draws the particles.</summary>
public sealed partial class ParticleSystem
{
    private Particle[] _particles = [];
    private int _count;

    private struct Particle
    {
        public Vector3 Position;
        public Vector3 Velocity;
        public Vector4 Color;
        public float Age;
        public float Lifetime;
        public float Size;
        public float Turn;
        public float Spin;
    }

    public override Bounds Bounds
    {
        get
        {
            if (_count == 0)
                return new Bounds(Transform.Position, new Vector3(StartSize));
            var (min, max) = (_particles[0].Position, _particles[0].Position);
            var (size, speed) = (0f, 0f);
            for (var i = 0; i < _count; i++)
            {
                ref readonly var particle = ref _particles[i];
                min = Vector3.Min(min, particle.Position);
                max = Vector3.Max(max, particle.Position);
                size = Math.Max(size, particle.Size);
                speed = Math.Max(speed, particle.Velocity.LengthSquared());
            }
            var length = MathF.Sqrt(speed) * Stretch * 0.5f * (WorldSpace ? 1 : ScaleOfParticles);
            return Bounds.FromMinMax(min, max).Transformed(ToWorld).Grown(size * Math.Max(1, EndSize) * ScaleOfParticles + length);
        }
    }

    /// <summary>Converts the particles' space to the world's. With <see cref="ParticleScaling.Shape"/> it has no scale.</summary>
    private Matrix4x4 ToWorld =>
        WorldSpace ? Matrix4x4.Identity
        : Scaling == ParticleScaling.Hierarchy ? Transform.LocalToWorld
        : Matrices.FromPose(Transform.Position, Transform.Rotation, Vector3.One);

    private float ScaleOfParticles => Scaling == ParticleScaling.Hierarchy ? LargestScale() : 1;

    internal override void AddTo(DrawList list)
    {
        if (_count == 0)
            return;
        var pose = ToWorld;
        var scale = ScaleOfParticles;
        var plane = Flat ? Transform : list.Camera.Transform;
        var (right, up) = (plane.Right, plane.Up);
        list.BeginShape();
        for (var i = 0; i < _count; i++)
        {
            ref readonly var particle = ref _particles[i];
            var part = particle.Age / particle.Lifetime;
            var grown = Snappy ? 1 - (1 - part) * (1 - part) * (1 - part) : part;
            var half = particle.Size * float.Lerp(1, EndSize, grown) * 0.5f * scale;
            var place = Vector3.Transform(particle.Position, pose);
            if (Nearer != 0)
                place += Vectors.Normalize(list.Camera.Transform.Position - place) * Nearer;
            var (sin, cos) = MathF.SinCos(particle.Turn + particle.Spin * particle.Lifetime * grown);
            var (x, y) = (right * cos + up * sin, up * cos - right * sin);
            if (Stretch > 0)
                (x, y) = Along(list, place, Vector3.TransformNormal(particle.Velocity, pose), half);
            else
                (x, y) = (x * half, y * half);
            list.AddQuad(place, x, y, ColorAt(particle, part), CellAt(part));
        }
        list.EndShape(this);
    }

    private void Make(int number)
    {
        number = Math.Min(number, Math.Max(MostParticles, 0) - _count);
        if (number <= 0)
            return;
        if (_count + number > _particles.Length)
            Array.Resize(ref _particles, Math.Min(MostParticles, Math.Max(16, (_count + number) * 2)));
        for (; number > 0; number--)
            _particles[_count++] = NewParticle();
    }

    private Particle NewParticle()
    {
        var chance = Application.Random;
        var (place, direction) = PlaceOfBirth(chance);
        var speed = StartSpeed * Vary(chance);
        var size = StartSize * Vary(chance);
        if (WorldSpace)
        {
            place = Transform.PointToWorld(place);
            direction = Transform.DirectionToWorld(direction);
            speed *= ScaleOfParticles;
        }
        else if (Scaling == ParticleScaling.Shape)
        {
            place *= Transform.WorldScale;
        }
        return new Particle
        {
            Position = place,
            Velocity = direction * speed,
            Color = StartColor,
            Lifetime = Math.Max(StartLifetime * Vary(chance), 0.01f),
            Size = size,
            Turn = Spin == 0 || Flat ? 0 : chance.Range(0, MathF.Tau),
            Spin = float.DegreesToRadians(Spin) * (chance.Unit() < 0.5f && !Flat ? -1 : 1) * Vary(chance),
        };
    }

    private float Vary(RandomSource chance) => 1 + chance.Range(-Spread, Spread);

    private (Vector3 Place, Vector3 Direction) PlaceOfBirth(RandomSource chance)
    {
        var around = chance.Range(0, MathF.Tau);
        var (sin, cos) = MathF.SinCos(around);
        var outwards = new Vector3(cos, sin, 0);
        switch (Shape)
        {
            case EmissionShape.Cone:
                var part = MathF.Sqrt(chance.Unit());
                var (lean, ahead) = MathF.SinCos(float.DegreesToRadians(Angle) * part);
                return (outwards * (Radius * part), outwards * lean + Vector3.UnitZ * ahead);
            case EmissionShape.Sphere:
                var z = chance.Range(-1, 1f);
                var direction = outwards * MathF.Sqrt(1 - z * z) + Vector3.UnitZ * z;
                return (direction * (Radius * MathF.Cbrt(chance.Unit())), direction);
            case EmissionShape.Box:
                var corner = new Vector3(chance.Unit(), chance.Unit(), chance.Unit()) - new Vector3(0.5f);
                return (corner * BoxSize, Vector3.UnitZ);
            case EmissionShape.Ring:
                return (outwards * Radius, outwards);
            default:
                return (Vector3.Zero, Vector3.UnitZ);
        }
    }

    private void Fly(float seconds)
    {
        var pull = new Vector3(0, -Gravity * seconds, 0);
        if (!WorldSpace && Gravity != 0)
            pull = Transform.DirectionToLocal(pull);
        var kept = MathF.Exp(-Drag * seconds);
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
            {
                particle = _particles[--_count];
                continue;
            }
            particle.Velocity = (particle.Velocity + pull) * kept;
            particle.Position += particle.Velocity * seconds;
        }
    }

    private (Vector3 X, Vector3 Y) Along(DrawList list, Vector3 place, Vector3 velocity, float half)
    {
        var across = Vector3.Cross(velocity, list.Towards(place));
        var length = across.Length();
        return length < 1e-6f
            ? (Vector3.Zero, Vector3.Zero)
            : (across * (half / length), velocity * (Stretch * 0.5f) + Vector3.Normalize(velocity) * half);
    }

    private Color32 ColorAt(in Particle particle, float part)
    {
        var color = particle.Color * Vector4.Lerp(Vector4.One, EndColor, Snappy ? part * part : part);
        if (part < FadeIn)
            color.W *= part / FadeIn;
        return (Color)color;
    }

    private Rect CellAt(float part)
    {
        var (columns, rows) = (Math.Max(1, (int)Sheet.X), Math.Max(1, (int)Sheet.Y));
        var cell = Math.Min((int)(part * columns * rows), columns * rows - 1);
        return new Rect(cell % columns / (float)columns, 1 - (cell / columns + 1) / (float)rows, 1f / columns, 1f / rows);
    }

    private float LargestScale()
    {
        var scale = Vector3.Abs(Transform.WorldScale);
        return Math.Max(scale.X, Math.Max(scale.Y, scale.Z));
    }
}
