using System.Numerics;

namespace Hearth;

/// <summary>Holds the current map's navigation mesh and answers queries about it.</summary>
/// <remarks>Without a mesh there are no paths, and nothing blocks a walk. Results have the
/// mesh's height; callers get the ground's from a ray.</remarks>
public sealed class Navigation
{
    /// <summary>Most corners that the game asks for when it searches a path, including both ends.</summary>
    public const int MostCorners = 50;

    private NavMesh? _mesh;
    private NavPathFinder? _paths;

    public bool IsLoaded => _mesh is not null;

    /// <summary>Replaces the mesh by one read from a file's bytes. Returns false and keeps the old mesh if they are damaged.</summary>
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

    /// <summary>Finds the shortest path on the mesh.</summary>
    /// <param name="excludedAreas">Each set bit closes the area with that number.</param>
    /// <param name="corners">Receives start, bends and end, as far as the buffer goes.</param>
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

    /// <summary>Finds the point on the mesh nearest to a place; false, and zero, if there is none within reach.</summary>
    /// <param name="distance">Reach to the side. Up and down it is 4 units more.</param>
    public bool Sample(Vector3 point, float distance, int excludedAreas, out Vector3 nearest)
    {
        nearest = default;
        return _mesh?.Sample(point, distance, excludedAreas, out nearest) ?? false;
    }
}
