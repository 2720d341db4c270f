namespace Hearth;

/// <summary>Finds the objects and components of one template or scene, by path or by the ids in its file.</summary>
internal sealed class TemplateNodes
{
    private readonly List<SceneObject> _roots = [];
    private readonly Dictionary<string, SceneMember> _ids = [];

    public void AddRoot(SceneObject root) => _roots.Add(root);

    public void AddId(string id, SceneMember member) => _ids[id] = member;

    /// <summary>Finds a member by "#id", by a path of names from the root ("/" is the root itself), or by one from the
    /// object itself ("." or "../Icon").</summary>
    /// <remarks>
    /// ":Class" at the end selects a component if the field's own class is not specific enough.
    /// In a scene with several roots, a path begins with the root's name.
    /// </remarks>
    public EngineObject? Find(string reference, Type type, SceneObject? at)
    {
        var colon = reference.LastIndexOf(':');
        if (colon >= 0 && ClassRegistry.Find(reference[(colon + 1)..]) is { } named)
            return Locate(reference[..colon], at)?.SceneObject.GetComponent(named);
        var member = Locate(reference, at);
        if (type.IsInstanceOfType(member))
            return member;
        return type.IsAssignableTo(typeof(Component)) ? member?.SceneObject.GetComponent(type) : null;
    }

    private SceneMember? Locate(string path, SceneObject? at)
    {
        if (path.StartsWith('#'))
            return _ids.GetValueOrDefault(path[1..]);
        if (path.StartsWith('.') && at is not null)
            return Walk(at.Transform, path);
        if (_roots.Count == 1)
            return path is "" or "/" ? _roots[0] : _roots[0].Transform.Find(path)?.SceneObject;
        var slash = path.IndexOf('/');
        var root = _roots.Find(root => root.Name == (slash < 0 ? path : path[..slash]));
        return slash < 0 ? root : root?.Transform.Find(path[(slash + 1)..])?.SceneObject;
    }

    private static SceneObject? Walk(Transform? from, string path)
    {
        while (from is not null && path.Length > 0)
        {
            var slash = path.IndexOf('/');
            var step = slash < 0 ? path : path[..slash];
            if (step is not ("." or ".."))
                return from.Find(path)?.SceneObject;
            if (step == "..")
                from = from.Parent;
            path = slash < 0 ? "" : path[(slash + 1)..];
        }
        return from?.SceneObject;
    }
}
