using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Loads the icons of buffs into widgets. A widget shows the one that it asked for last, and its end releases that.</summary>
[ScriptVisible]
public class BuffImageLoader : Singleton<BuffImageLoader>
{
    /// <summary>The load that a widget asked for last.</summary>
    private sealed class IconHolder : Behaviour
    {
        public uint LoadId;

        protected override void OnDestroyed() => Instance.RemoveLoadingId(LoadId);
    }

    /// <summary>Loads that are still wanted; the handle is null while one runs.</summary>
    private readonly Dictionary<uint, (RawImage Widget, AssetResource? Handle)> _loads = [];

    private uint _lastId;

    public void LoadBuffIcon(RawImage? image, string path)
    {
        if (!image.IsAlive())
            return;

        var holder = image.SceneObject.GetOrAddComponent<IconHolder>();
        RemoveLoadingId(holder.LoadId);
        ReleaseOrphans();
        holder.LoadId = _lastId = Math.Max(_lastId + 1, 1);
        _loads[_lastId] = (image, null);
        if (image.Texture is null)
            Hide(image);
        MainGame.HeartBehavior?.StartRoutine(LoadTexture(image, path, _lastId));
    }

    /// <summary>Empties a widget.</summary>
    public void RemoveBuffIcon(RawImage? image)
    {
        if (!image.IsAlive())
            return;
        RemoveLoadingId(image.GetComponent<IconHolder>()?.LoadId ?? 0);
        Hide(image);
    }

    public void RemoveLoadingId(uint id)
    {
        if (_loads.Remove(id, out var load))
            load.Handle?.destroy();
    }

    public IEnumerator LoadTexture(RawImage image, string path, uint id)
    {
        var handle = new AssetResource();
        yield return ResourceLoader.Instance!.load_asset(path, typeof(Texture), handle);
        if (handle.asset_ is Texture texture && image.IsAlive() && _loads.ContainsKey(id))
        {
            _loads[id] = (image, handle);
            (image.Texture, image.Color) = (texture, Color.White);
        }
        else
        {
            if (_loads.Remove(id) && image.IsAlive())
                Hide(image);
            handle.destroy();
        }
    }

    public void Destroy()
    {
        foreach (var id in _loads.Keys)
            RemoveLoadingId(id);
    }

    /// <summary>Without a picture a widget would be a white square.</summary>
    private static void Hide(RawImage image) => (image.Texture, image.Color) = (null, Color.Clear);

    /// <summary>A widget that was never active ends without telling anybody.</summary>
    private void ReleaseOrphans()
    {
        foreach (var (id, load) in _loads)
        {
            if (!load.Widget.IsAlive())
                RemoveLoadingId(id);
        }
    }
}
