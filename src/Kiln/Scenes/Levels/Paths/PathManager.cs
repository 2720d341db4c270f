namespace Tessel.Path;

/// <summary>The paths of the edited level, in the order in which they were added.</summary>
public class PathManager : Singleton<PathManager>
{
    public OrderedDictionary<int, PathInfo> Paths = [];

    /// <summary>0 if there are no paths.</summary>
    public int MaxId => Paths.Keys.DefaultIfEmpty().Max();

    public PathInfo? GetPath(int id) => Paths.GetValueOrDefault(id);

    /// <summary>The path's id must be free.</summary>
    public void AddPath(PathInfo? path)
    {
        if (path != null)
            Paths.Add(path.Id, path);
    }

    public void RemovePath(int id) => Paths.Remove(id);

    public void ClearPaths() => Paths.Clear();

    public PathInfo? GetPathInfoByIndex(int index) => Paths.Values.ElementAtOrDefault(index);

    /// <summary>Returns the number of paths if the path is not among them.</summary>
    public int GetIndexByPathInfo(PathInfo? path) => Paths.Values.TakeWhile(other => other != path).Count();
}
