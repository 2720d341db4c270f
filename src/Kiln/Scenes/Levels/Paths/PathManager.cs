namespace Tessel.Path;

/// <summary>The paths of the level that is being edited, in the order in which they came.</summary>
public class PathManager : Singleton<PathManager>
{
    public OrderedDictionary<int, PathInfo> Paths = [];

    /// <summary>0 without paths.</summary>
    public int MaxId => Paths.Keys.DefaultIfEmpty().Max();

    public PathInfo? GetPath(int id) => Paths.GetValueOrDefault(id);

    /// <summary>Its id must be free.</summary>
    public void AddPath(PathInfo? path)
    {
        if (path != null)
            Paths.Add(path.Id, path);
    }

    public void RemovePath(int id) => Paths.Remove(id);

    public void ClearPaths() => Paths.Clear();

    public PathInfo? GetPathInfoByIndex(int index) => Paths.Values.ElementAtOrDefault(index);

    /// <summary>The number of paths for one that is not among them.</summary>
    public int GetIndexByPathInfo(PathInfo? path) => Paths.Values.TakeWhile(other => other != path).Count();
}
