using System.Numerics;

namespace Workshop;

/// <summary>Base of the people of Potter's Rest: each is a kind of pot with a trade, a way to stand, and a habit that shows now and then.</summary>
/// <param name="shoulders">Half the distance between the arms.</param>
/// <param name="spread">Degrees by which the arms keep away from the body.</param>
internal abstract class Villager(float shoulders, float spread)
{
    private const float BareHeight = 1.8f;

    protected Rig Rig { get; } = Skeleton.Make(shoulders, spread);

    public string Name => GetType().Name;

    /// <summary>The villager's own idle and relax; all other movements are shared.</summary>
    public IEnumerable<Movement> Movements =>
    [
        new Movement("idle", 4, true, Breathe) { Blinks = [0.7f + Name.Length * 0.2f, 3.3f], Lag = 0.12f },
        Movement.Keys("relax", false, [(0, Rest), .. Habit, (Habit[^1].Time + 0.6f, Rest)]) with { Blinks = [0.25f], Lag = 0.08f },
    ];

    protected abstract Pose Rest { get; }

    /// <summary>The poses of the habit, between two rests.</summary>
    protected abstract (float Time, Pose Pose)[] Habit { get; }

    protected abstract Shape Body { get; }

    protected abstract Shape Face { get; }

    /// <summary>Hair, or whatever else is on the head, in the head's space.</summary>
    protected abstract Shape Hair { get; }

    protected virtual Shape Tools => Shape.Nothing;

    public Person Make()
    {
        var hair = Rig.Hang(Skeleton.Head, Hair);
        return new Person(Name, Rig)
        {
            Animator = PeopleBook.AnimatorOf(Name),
            Body = Body,
            Face = Face,
            Hair = hair,
            Weapon = Tools,
            Height = Math.Max(BareHeight, hair.Corners.Max(corner => corner.Place.Y)),
        };
    }

    /// <summary>An apron: cloth on the front of a trunk, along these radii and heights.</summary>
    /// <param name="degrees">How far round the cloth reaches to each side.</param>
    protected static Shape Apron(float degrees, params ReadOnlySpan<(float Radius, float Height)> points)
    {
        const int Pieces = 8;
        const float Lining = 0.85f;
        var outside = Enumerable.Range(0, Pieces + 1)
            .Select(i => float.DegreesToRadians(degrees * (2f * i / Pieces - 1)))
            .Select(angle => new Vector2(MathF.Sin(angle), MathF.Cos(angle))).ToArray();
        return Wheel.Turn(Line.Curve(2, points), [outside[0] * Lining, .. outside, outside[^1] * Lining, outside[0] * Lining], 0);
    }

    protected Shape OnTrunk(params IEnumerable<Shape> parts) => Shape.Join(parts).Hang(place => Person.Trunk(Rig, place));

    protected Shape OnSkirt(params IEnumerable<Shape> parts) => Shape.Join(parts).Hang(place => Person.Skirt(Rig, place));

    /// <summary>Puts a thing into a hand, which grips it at the origin. While the villager rests, the thing is turned as it was made.</summary>
    protected Shape Held(string side, Shape thing) =>
        Rig.Hang(Skeleton.Of(side, "Hand"), thing.Turn(Quaternion.Conjugate(PersonClips.HandTurn(Rig, Rest, side))).Move(0, -0.06f, 0));

    private Pose Breathe(float time)
    {
        var (breath, sway) = (MathF.Sin(time * MathF.PI), MathF.Sin(time * MathF.PI / 2));
        return Rest with
        {
            Hips = Rest.Hips + new Vector3(0.01f * sway, 0.004f * breath - 0.012f, 0),
            Waist = Rest.Waist + new Vector3(0.6f * breath, 0, 1.2f * sway),
            Chest = Rest.Chest + new Vector3(-1.6f * breath, 1.2f * sway, 0),
            Head = Rest.Head + new Vector3(1.5f * breath, 6 * sway, -2 * sway),
        };
    }
}
