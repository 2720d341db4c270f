/*
 * Loads, shows, adjusts and destroys reflection planes, which are kept in _planes under ids chosen
 * by the requester. ShowReflectionPlane reuses a live plane or starts LoadReflectionPlane, which
 * stores the new object and then shows or hides it. The two flags belong to the whole class, not
 * to an id: _isLoadingPlane permits one load at a time, and _showsPlane carries the latest wish to
 * show or hide until the load ends. The setters work only once a plane is stored.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

public partial class ZComponent
{
    private const string ReflectionPath = "Assets/Res/L_Effects/Templates/PlaneReflection.template";

    /// <summary>Reflection planes, each by the id that its requester has chosen.</summary>
    private readonly Dictionary<int, SceneObject> _planes = [];
    private bool _isLoadingPlane;
    private bool _showsPlane;

    /// <summary>A request for a new plane is dropped while one is loading.</summary>
    public void ShowReflectionPlane(int inst_id, Vector3 pos, Action? callback)
    {
        // Set before the branches, so that it counts even if this request starts no load: show,
        // hide, show during one load ends with a visible plane, placed by the first call's
        // position.
        _showsPlane = true;
        if (GetCurrentObject(inst_id) is { } plane)
        {
            Show(plane, pos, callback);
        }
        else if (!_isLoadingPlane)
        {
            _isLoadingPlane = true;
            MainGame.GlobalComp!.StartRoutine(LoadReflectionPlane(inst_id, pos, callback));
        }
    }

    public void HideReflectionPlane(int inst_id)
    {
        _showsPlane = false;
        // During a load the cleared flag does the work: LoadReflectionPlane reads it at the end
        // and leaves the new plane inactive.
        if (!_isLoadingPlane)
            GetCurrentObject(inst_id)?.SetActive(false);
    }

    public void DestroyReflectionPlane(int inst_id)
    {
        _showsPlane = false;
        RemoveObject(inst_id);
    }

    public void SetReflectionArea(int inst_id, Vector3 scale)
    {
        if (Activated(inst_id) is { } plane)
            plane.Transform.LocalScale = scale;
    }

    public void SetReflectionRotation(int inst_id, Vector3 euler)
    {
        if (Activated(inst_id) is { } plane)
            plane.Transform.LocalEulerAngles = euler;
    }

    public void SetReflectionOffset(int inst_id, float offset)
    {
        if (Activated(inst_id)?.GetComponent<PlaneReflection>() is { } reflection)
            reflection.clipPlaneOffset = offset;
    }

    public void SetReflectionOrder(int inst_id, int order)
    {
        if (Activated(inst_id)?.GetComponent<Renderer>() is { } renderer)
            renderer.SortingOrder = order;
    }

    public void SetReflectionCullMask(int inst_id, int mask)
    {
        if (Activated(inst_id)?.GetComponent<PlaneReflection>() is { } reflection)
            reflection.reflectLayers = mask;
    }

    public void SetReflectionTextureSize(int inst_id, int size)
    {
        if (Activated(inst_id)?.GetComponent<PlaneReflection>() is { } reflection)
            reflection.textureSize = size;
    }

    public void RefreshReflectionPlanePos(int inst_id, Vector3 pos)
    {
        if (GetCurrentObject(inst_id) is { } plane)
            plane.Transform.Position = pos;
    }

    /// <summary>
    /// An entry whose object has been destroyed elsewhere counts as missing, so the next show
    /// request loads a new plane, which replaces the entry.
    /// </summary>
    public SceneObject? GetCurrentObject(int inst_id) =>
        _planes.TryGetValue(inst_id, out var plane) && plane.IsAlive() ? plane : null;

    public void SetCurrentObject(int inst_id, SceneObject? obj)
    {
        // A null or destroyed object is ignored, so an existing entry is kept.
        if (!obj.IsAlive())
            return;
        obj.Transform.Position = Vector3.Zero;
        _planes[inst_id] = obj;
    }

    public bool RemoveObject(int inst_id)
    {
        if (!_planes.Remove(inst_id, out var plane))
            return false;
        EngineObject.Destroy(plane);
        return true;
    }

    private static void Show(SceneObject plane, Vector3 pos, Action? callback)
    {
        // The plane is active and in place before the callback runs, so the callback can already
        // use the setters with its id.
        plane.SetActive(true);
        plane.Transform.Position = pos;
        callback?.Invoke();
    }

    /// <summary>
    /// Looks up a plane for the setters and, as a side effect, makes it visible; null if there is
    /// no live one.
    /// </summary>
    private SceneObject? Activated(int inst_id)
    {
        var plane = GetCurrentObject(inst_id);
        plane?.SetActive(true);
        return plane;
    }

    private IEnumerator LoadReflectionPlane(int inst_id, Vector3 pos, Action? callback)
    {
        var handle = new TemplateResource();
        yield return MainGame.GlobalComp!.load_template(ReflectionPath, handle);
        SetCurrentObject(inst_id, handle.obj_);
        // Cleared before the result is checked, so that a failed load does not block later
        // requests.
        _isLoadingPlane = false;
        if (!handle.obj_.IsAlive())
            yield break;
        if (_showsPlane)
            Show(handle.obj_, pos, callback);
        else
            handle.obj_.SetActive(false);
    }
}
