namespace Tessel.Path;

/// <summary>The paths of the level that is being edited. Not built yet.</summary>
public partial class PathManager : Singleton<PathManager>
{
    public OrderedDictionary<int, PathInfo> Paths = [];

    public PathInfo? GetPath(int id) => Paths.GetValueOrDefault(id);

    public void ClearPaths() => Paths.Clear();
}

/// <summary>A chain of points that units can be bound to. Not built yet.</summary>
public partial class PathInfo
{
    public int Id = 1;
}
