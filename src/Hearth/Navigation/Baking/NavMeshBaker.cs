using System.Numerics;

namespace Hearth;

/// <summary>Builds a navigation mesh from the solid triangles of a map.</summary>
/// <remarks>The map is examined in small cells: where there is room to stand, and where steps lead. Regions of walkable
/// cells get outlines, which become polygons with their corners on the ground.</remarks>
public sealed class NavMeshBaker
{
    private readonly NavMeshSource _source;
    private readonly NavMeshSettings _settings;
    private readonly SolidField _solids;
    private readonly FloorField _floors;
    private readonly TriangleTree _ground;
    private readonly List<Vector3> _vertices = [];
    private readonly Dictionary<CellCorner, int> _vertexAt = [];
    private readonly List<(int[] Corners, int Area)> _polygons = [];

    private NavMeshBaker(NavMeshSource source, NavMeshSettings settings)
    {
        (_source, _settings) = (source, settings);
        _ground = source.ToTree();
        _solids = new SolidField(source, settings);
        _floors = new FloorField(_solids, settings);
    }

    /// <summary>Builds the mesh; null if there is nothing to walk on.</summary>
    public static NavMesh? Bake(NavMeshSource source, NavMeshSettings? settings = null) =>
        source.Triangles.Count == 0 ? null : new NavMeshBaker(source, settings ?? new NavMeshSettings()).Bake();

    private NavMesh? Bake()
    {
        _floors.Shrink();
        NavIslands.Remove(_floors, _solids, _source.Starts, _settings);
        _floors.Mark(_source.Volumes);
        var regions = new FloorRegions(_floors, Math.Max(1, (int)(_settings.TileSize / _settings.CellSize)));
        var outlines = new RegionOutlines(_floors, regions);
        var areas = AreasOf(regions);
        for (var region = 0; region < regions.Count; region++)
            AddPolygons(outlines.Outline(region), areas[region]);
        new PolygonJoiner(_vertices, _polygons, _settings.HeightError).Run();

        var builder = new NavMeshBuilder();
        foreach (var vertex in _vertices)
            builder.AddVertex(vertex);
        foreach (var (corners, area) in _polygons)
        {
            if (corners.Length > 0)
                builder.AddPolygon(corners, area);
        }
        return builder.Build();
    }

    private int[] AreasOf(FloorRegions regions)
    {
        var areas = new int[regions.Count];
        for (var floor = 0; floor < _floors.Count; floor++)
        {
            if (regions.Of[floor] != FloorField.None)
                areas[regions.Of[floor]] = _floors.Areas[floor];
        }
        return areas;
    }

    private void AddPolygons(List<CellCorner> outline, int area)
    {
        var triangles = new List<int[]>();
        EarClipper.Cut(outline.ConvertAll(VertexAt), _vertices, triangles);
        foreach (var triangle in triangles)
            _polygons.Add((triangle, area));
    }

    private int VertexAt(CellCorner corner)
    {
        if (_vertexAt.TryGetValue(corner, out var vertex))
            return vertex;
        vertex = _vertices.Count;
        _vertices.Add(OnGround(_solids.PlaceOf(corner.X, corner.Z, _floors.HeightOf(corner.Storey))));
        return _vertexAt[corner] = vertex;
    }

    /// <summary>Moves a corner onto the ground, because cells know their height only roughly.</summary>
    private Vector3 OnGround(Vector3 place)
    {
        var reach = _settings.StepHeight + _settings.CellSize;
        var ray = new Ray(place with { Y = place.Y + reach }, -Vector3.UnitY);
        return _ground.Meets(ray, 2 * reach, out var distance, out _) ? ray.At(distance) : place;
    }
}
