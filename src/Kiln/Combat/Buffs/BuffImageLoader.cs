using System.Collections;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Loads the icons of buffs into widgets. A widget shows the icon requested last, and releases it when destroyed.</summary>
[ScriptVisible]
public class BuffImageLoader : Singleton<BuffImageLoader>
{
    /// <summary>Remembers the last load requested for a widget.</summary>
    private sealed class IconHolder : Behaviour
    {
        public uint LoadId;

        protected override void OnDestroyed() => Instance.RemoveLoadingId(LoadId);
    }

    /// <summary>Loads still needed; the handle is null during loading.</summary>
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

    /// <summary>Removes the icon from a widget.</summary>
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

    /// <summary>Hides the widget: without a picture it would be a white square.</summary>
    private static void Hide(RawImage image) => (image.Texture, image.Color) = (null, Color.Clear);

    /// <summary>Releases the icons of destroyed widgets. A widget that was never active does not report its own end.</summary>
    private void ReleaseOrphans()
    {
        foreach (var (id, load) in _loads)
        {
            if (!load.Widget.IsAlive())
                RemoveLoadingId(id);
        }
    }
}
