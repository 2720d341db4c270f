using System.Numerics;

namespace Hearth;

/// <summary>The navigation mesh of the present map, and the questions to it.</summary>
/// <remarks>Without a mesh there are no paths, and nothing blocks a walk. Heights of results lie on the mesh;
/// callers take the ground's from a ray.</remarks>
public sealed class Navigation
{
    /// <summary>A path has at most this many corners, both ends included.</summary>
    public const int MostCorners = 50;

    private NavMesh? _mesh;
    private NavPathFinder? _paths;

    public bool IsLoaded => _mesh is not null;

    /// <summary>Replaces the mesh by the one of a file image; a bad image leaves the old one and gives false.</summary>
    public bool Load(ReadOnlySpan<byte> image)
    {
        if (NavMesh.Read(image) is not { } mesh)
            return false;
        Use(mesh);
        return true;
    }

    public bool LoadFile(string path)
    {
        try
        {
            return File.Exists(path) && Load(File.ReadAllBytes(path));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Use(NavMesh mesh)
    {
        _mesh = mesh;
        _paths = new NavPathFinder(mesh);
    }

    public void Unload()
    {
        _mesh = null;
        _paths = null;
    }

    /// <summary>The shortest way round all obstacles.</summary>
    /// <param name="excludedAreas">Each set bit closes the area of that number.</param>
    /// <param name="corners">Gets start, bends and end; a longer path is cut.</param>
    public NavPathStatus FindPath(Vector3 from, Vector3 to, int excludedAreas, Span<Vector3> corners, out int count)
    {
        count = 0;
        return _paths?.Find(from, to, excludedAreas, corners, out count) ?? NavPathStatus.Invalid;
    }

    /// <inheritdoc cref="NavMesh.Raycast"/>
    public bool Raycast(Vector3 from, Vector3 to, int excludedAreas, out NavHit hit)
    {
        hit = default;
        return _mesh?.Raycast(from, to, excludedAreas, out hit) ?? false;
    }

    /// <summary>Finds the mesh point nearest to a place; false leaves the result zero.</summary>
    public bool Sample(Vector3 point, float distance, int excludedAreas, out Vector3 nearest)
    {
        nearest = default;
        return _mesh?.Sample(point, distance, excludedAreas, out nearest) ?? false;
    }
}
