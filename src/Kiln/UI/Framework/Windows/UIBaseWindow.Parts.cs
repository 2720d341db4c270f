using Hearth;

namespace zr.ui.wui;

/// <summary>The window's named parts, and the objects in its template.</summary>
public partial class UIBaseWindow
{
    /// <summary>Adds a part by the name of its class or script module. Null if neither exists, or if the window already has the part.</summary>
    public IUIBehaviour? AddBehaviour(string name)
    {
        if (Behaviours.ContainsKey(name))
        {
            GameDebug.LogError($"{mWndName}: there is a part {name} already");
            return null;
        }

        var part = WindowClasses.Make<IUIBehaviour>(name) ?? FindScript(name);
        if (part is null)
            return null;
        part.Window = this;
        Behaviours.Add(name, part);
        return part;
    }

    /// <summary>Whether a class or a script module exists for this part.</summary>
    private protected bool HasBehaviour(string name) =>
        WindowClasses.Has<IUIBehaviour>(name) || LuaScriptMgr.Instance.IsLuaScriptExist(UIHelper.ModuleName(LuaPath, name));

    public void AppendBehaviour(string name) => AddBehaviour(name);

    public IUIBehaviour? GetBehaviour(string name) => Behaviours.GetValueOrDefault(name);

    /// <summary>Adds a script class as a component of the window's root.</summary>
    public void AddLuaClassBehaviour(string module)
    {
        if (mUIObject.IsAlive() && !string.IsNullOrEmpty(module) && LuaScriptMgr.Instance.IsLuaScriptExist(module))
            mUIObject.AddComponent<LuaClassBehaviour>().Init(module);
    }

    /// <summary>The first object with the given name anywhere in the window.</summary>
    public SceneObject? FindChild(string name) => FindChild(mUIObject, name);

    public SceneObject? FindChild(SceneObject? parent, string name) => UIHelper.FindChild(parent, name);

    public T? FindChild<T>(string name) where T : class => FindChild(name)?.GetComponent<T>();

    public T? FindChild<T>(SceneObject? parent, string name) where T : class => FindChild(parent, name)?.GetComponent<T>();

    /// <summary>The object at a path of names from the root; siblings with the same name are all tried.</summary>
    public SceneObject? FindWidgetByPath(string path) => mUIObject.IsAlive() ? FindByPath(mUIObject.Transform, path) : null;

    public Sprite? LoadSprite(string name) => string.IsNullOrEmpty(name) ? null : UIHelper.LoadSpriteByBaseWindow(this, name);

    public Material? LoadMaterial(string name) => UIHelper.LoadMaterialByBaseWindow(this, name);

    public Sound? LoadAudioClip(string name) => UIHelper.LoadAudioClipByBaseWindow(this, name);

    private static SceneObject? FindByPath(Transform parent, ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (!name.SequenceEqual(child.Name))
                continue;
            if (slash < 0)
                return child.SceneObject;
            if (FindByPath(child, path[(slash + 1)..]) is { } found)
                return found;
        }
        return null;
    }

    private UILuaBehaviour? FindScript(string name)
    {
        var scripts = LuaScriptMgr.Instance;
        if (scripts.Lua is null || !scripts.IsLoaded())
            return null;
        var module = UIHelper.ModuleName(LuaPath, name);
        if (scripts.IsLuaScriptExist(module))
            return new UILuaBehaviour(this, module);
        GameDebug.LogError($"{mWndName}未找到名字为{name}的组件");
        return null;
    }
}
