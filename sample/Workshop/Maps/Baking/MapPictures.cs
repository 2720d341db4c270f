using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Bakes what lies flat on a map: shadows and paths for its ground, depths for its water, and the small map.</summary>
internal sealed class MapPictures
{
    /// <summary>The ground's shader knows distances from a path's edge up to this, on either side.</summary>
    private const float EdgeReach = 2;

    /// <summary>Water of this depth has its darkest colour.</summary>
    private const float Deep = 1.6f;

    private readonly FieldMap _map;
    private readonly Relief _ground = new(coloured: true);
    private readonly Relief _things = new(coloured: true);
    private readonly Plan _sun;
    private readonly Plan _sky;
    private readonly Plan _bare;
    private readonly Plan _paved = new(-EdgeReach);

    public MapPictures(FieldMap map)
    {
        _map = map;
        var towards = map.SunWay;
        var rays = new Relief(new Vector2(towards.X, towards.Z) / -towards.Y);
        var ground = map.Ground.ToMesh("ground");
        _ground.Add(ground, Matrix4x4.Identity);
        rays.Add(ground, Matrix4x4.Identity);
        foreach (var (mesh, pose) in map.ShadowCasters)
        {
            _things.Add(mesh, pose);
            rays.Add(mesh, pose);
        }
        _sun = Sunlight(rays);
        _sky = Skylight();
        _bare = new Plan(dot => map.BareAt(SurfaceAt(dot) with { Y = _ground.Heights[dot] }));
        foreach (var path in map.Paths)
            _bare.Mark(path, EdgeReach);
        _bare = Frayed(_bare);
        foreach (var path in map.Pavings)
            _paved.Mark(path, EdgeReach);
    }

    /// <summary>The picture that the shader "Hearth/Ground" reads. Its rim is plain, since the rim's colours go on to the horizon.</summary>
    public byte[] Marks() => Plan.ToPicture(1, dot => Vector4.Lerp(
        new Vector4(Stepped(_sun[dot]), Stepped(_sky[dot]), Edge(_bare[dot]), Edge(_paved[dot])), new Vector4(1, 1, 0, 0), Rim(dot)));

    /// <summary>The picture that the shader "Hearth/Lake" reads.</summary>
    public byte[] Shore()
    {
        var bed = new Relief();
        bed.Add(_map.Land.ToSolid(), Matrix4x4.Identity);
        return Plan.ToPicture(2, dot =>
        {
            var place = Plan.PlaceOf(dot);
            var dapple = 0.5f + 0.5f * Noise.At(place.X * 0.45f, place.Y * 0.8f, 2);
            return Vector4.Lerp(new Vector4(_sun[dot], MathF.Pow(Math.Clamp(-bed.Heights[dot] / Deep, 0, 1), 0.65f), dapple, 1),
                new Vector4(1, 1, 0.5f, 1), Rim(dot));
        });
    }

    public byte[] SmallMap() => Plan.ToPicture(2, dot =>
    {
        var height = _ground.Heights[dot];
        if (_things.Heights[dot] > Math.Max(height, 0))
            return (Vector4)(Color)_things.Colors[dot] with { W = 1 };
        var own = (Color)_ground.Colors[dot];
        var color = height < 0
            ? Color.Lerp(Color.Lerp(_map.Water, Palette.Cream, 0.5f), _map.Water, -height / Deep)
            : Color.Lerp(own, _map.Earth, Math.Clamp(_bare[dot] * 6, 0, 1) * own.A);
        return ((Vector4)color * (0.72f + 0.14f * _sun[dot] + 0.16f * _sky[dot])) with { W = 1 };
    });

    private static float Edge(float inside) => Stepped(Math.Clamp(0.5f + inside / (2 * EdgeReach), 0, 1));

    /// <summary>Rounds to 51 steps, which makes the file much smaller.</summary>
    private static float Stepped(float value) => MathF.Round(value * 51) / 51;

    /// <summary>Varies the edges of paths, so that none keeps its width.</summary>
    private static Plan Frayed(Plan bare) => new(dot =>
    {
        var place = Plan.PlaceOf(dot);
        return bare[dot] + (Math.Abs(bare[dot]) < EdgeReach ? 0.32f * Noise.At(place.X * 0.55f, place.Y * 0.55f, 3) : 0);
    });

    private static float Rim(int dot)
    {
        var away = Vector2.Abs(Plan.PlaceOf(dot));
        return Math.Clamp((Math.Max(away.X, away.Y) - Plan.Width / 2) / 4 + 1.2f, 0, 1);
    }

    /// <summary>A dot's place on the ground, or on the water above it.</summary>
    private Vector3 SurfaceAt(int dot)
    {
        var place = Plan.PlaceOf(dot);
        return new Vector3(place.X, Math.Max(_ground.Heights[dot], 0), place.Y);
    }

    /// <summary>Sunlight on each dot. A shadow is sharp at the foot of what throws it, and soft far from it.</summary>
    private Plan Sunlight(Relief rays)
    {
        const float OwnSurface = 0.14f, WhollySoft = 9;
        // A lamp's post is thinner than a dot. Without its shadow, that of the lid would lie alone.
        var above = new Plan(dot => rays.Above(SurfaceAt(dot)) - OwnSurface).Widened(limit: 0.6f);
        var sharp = new Plan(dot => above[dot] > 0 ? Math.Max(1 - above[dot] / WhollySoft, 0) : 0).Soften(0.2f);
        var soft = new Plan(dot => Math.Clamp(above[dot] / WhollySoft, 0, 1)).Soften(0.9f);
        return new Plan(dot => Math.Max(1 - sharp[dot] - soft[dot], 0));
    }

    /// <summary>How much sky each dot sees: less beside things, and at the foot of a wall.</summary>
    private Plan Skylight()
    {
        var covered = new Plan(dot => Math.Clamp((_things.Heights[dot] - Math.Max(_ground.Heights[dot], 0)) * 1.6f, 0, 1)).Soften(1.2f);
        var around = new Plan(dot => Math.Max(_ground.Heights[dot], 0)).Soften(1.8f);
        return new Plan(dot => 1 - 0.45f * covered[dot] - Math.Clamp((around[dot] - Math.Max(_ground.Heights[dot], 0)) * 0.5f, 0, 0.35f));
    }
}
