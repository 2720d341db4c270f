using System.Collections;
using System.Numerics;
using Hearth;
using Kiln;

namespace zr;

/// <remarks>Pictures that the operator offers by web address.</remarks>
public partial class ControlServerLogHelper
{
    /// <param name="path">The picture's web address.</param>
    /// <param name="callback">Called with the whole picture, or null.</param>
    public void LoadImage(string path, Action<Sprite?>? callback)
    {
        if (string.IsNullOrEmpty(path))
        {
            GameDebug.LogError("图片路径不能为空");
            callback?.Invoke(null);
            return;
        }

        MainGame.GlobalComp?.StartRoutine(_LoadImage(path, callback));
    }

    public IEnumerator _LoadImage(string path, Action<Sprite?>? callback)
    {
        if (SafePath.Readable(path) is not { } address)
        {
            GameDebug.LogError("Unexpect path:" + path);
            callback?.Invoke(null);
            yield break;
        }

        using var request = WebRequest.Get(address);
        yield return request;
        var texture = request.ToTexture();
        callback?.Invoke(texture == null ? null : new Sprite(texture, new Rect(0, 0, texture.Width, texture.Height), Vector2.Zero));
    }
}
