using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Paths, straight walks and nearest points on the current map's navigation mesh.</summary>
/// <remarks>Each bit set in an exclude mask closes the area with that number.</remarks>
[ScriptVisible]
public static class ZNavMesh
{
    public const int MAX_CORNER = Hearth.Navigation.MostCorners;

    [ScriptHidden]
    public static bool LoadFile(string path) => Application.Navigation.LoadFile(path);

    /// <summary>Loads a mesh; a damaged image leaves the loaded one in place.</summary>
    public static bool LoadBuffer(byte[] image)
    {
        var loaded = Application.Navigation.Load(image);
        if (!loaded)
            GameDebug.LogError("the navigation mesh is damaged");
        return loaded;
    }

    public static void UnLoad() => Application.Navigation.Unload();

    /// <summary>Appends the corners of a complete path, including both ends. An incomplete one gives false and no corners.</summary>
    public static bool CalculatePath(Vector3 source, Vector3 target, ushort exclude, ZNavMeshPath path)
    {
        Span<Vector3> corners = stackalloc Vector3[MAX_CORNER];
        path.status = (ZNavMeshPathStatus)Application.Navigation.FindPath(source, target, exclude, corners, out var count);
        if (path.status != ZNavMeshPathStatus.PathComplete)
            return false;

        // The origin means "no place" throughout the game.
        for (var i = 0; i < count && !Vectors.Near(corners[i], Vector3.Zero); i++)
            path.AddCorner(corners[i]);
        return true;
    }

    /// <summary>The target, or the nearest point that can be reached if no path leads up to it, such as the foot of a ladder.</summary>
    internal static Vector3 Approach(Vector3 source, Vector3 target, ushort exclude)
    {
        Span<Vector3> corners = stackalloc Vector3[MAX_CORNER];
        var status = Application.Navigation.FindPath(source, target, exclude, corners, out var count);
        return status == NavPathStatus.Partial ? corners[count - 1] : target;
    }

    /// <summary>True if the straight walk is blocked.</summary>
    public static bool Raycast(Vector3 source, Vector3 target, out ZNavMeshHit hit, ushort exclude)
    {
        var blocked = Application.Navigation.Raycast(source, target, exclude, out var edge);
        hit = blocked ? new ZNavMeshHit { position = edge.Position, normal = edge.Normal } : default;
        return blocked;
    }

    /// <summary>The nearest point of the mesh, if one is within the distance.</summary>
    public static bool SamplePosition(Vector3 point, out ZNavMeshHit hit, float maxDistance, ushort exclude)
    {
        hit = default;
        return Application.Navigation.Sample(point, maxDistance, exclude, out hit.position);
    }
}
