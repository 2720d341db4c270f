using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Base class for widgets that show an ornament chosen by a player; templates are rented, so that long lists need only a few.</summary>
[ScriptVisible]
public abstract class FashionWidget : Behaviour
{
    private const ObjCachePoolType Pool = ObjCachePoolType.UI_TEMPLATE;

    /// <summary>The last requested template; it may still be loading.</summary>
    private string _wantedPath = "";
    private string _shownPath = "";

    /// <summary>The avatar part that is shown or loading; 0 if none.</summary>
    protected uint ShowingId { get; private set; }
    protected SceneObject? Shown { get; private set; }

    public void Clean()
    {
        (ShowingId, _wantedPath) = (0, "");
        Remove();
    }

    /// <summary>Does nothing: an outdated load returns its object by itself.</summary>
    public void StopLoadCoroutine()
    {
    }

    public IEnumerator Load(string fileName)
    {
        Remove();
        var loaded = new ObjectWrapper();
        yield return ObjCachePoolMgr.Instance?.LoadTemplate(fileName, Pool, fileName, loaded);
        if (loaded.obj is not SceneObject ornament || ornament.GetComponent<RectTransform>() is not { } rect)
            yield break;
        ornament.KeptAcrossScenes = true;
        if (!this.IsAlive() || fileName != _wantedPath)
        {
            ObjCachePoolMgr.Instance?.RecycleTemplate(ornament, Pool, fileName);
            yield break;
        }
        Remove();
        (Shown, _shownPath) = (ornament, fileName);
        ornament.Transform.SetParent(Transform);
        ornament.Transform.SetAsFirstSibling();
        Place(rect);
    }

    protected abstract void Place(RectTransform ornament);

    /// <summary>Starts loading a part; for an unknown one, empties the widget and returns false.</summary>
    protected bool Show(uint modelId)
    {
        if (modelId != 0 && modelId == ShowingId)
            return true;
        var exists = modelId != 0 && ActorUtils.Instance.HasExistResourceAvatarPartId(modelId);
        if (!exists || ActorUtils.Instance.GetFileNameByModelId(modelId) is not { Length: > 0 } path)
        {
            Clean();
            return false;
        }
        (ShowingId, _wantedPath) = (modelId, path);
        ResourceLoader.Instance?.StartRoutine(Load(path));
        return true;
    }

    protected virtual void Remove()
    {
        if (Shown.IsAlive())
            ObjCachePoolMgr.Instance?.RecycleTemplate(Shown, Pool, _shownPath);
        Shown = null;
    }
}
