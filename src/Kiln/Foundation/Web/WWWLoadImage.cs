using System.Collections;
using Hearth;
using Kiln;
using zr;

/// <summary>Shows a picture from the web on its object's raw image, and keeps a copy for the next time.</summary>
/// <remarks>Pictures with the same file name share one copy.</remarks>
[ScriptVisible]
public class WWWLoadImage : Behaviour
{
    private const int LongestName = 100;

    private string _folder = "";
    private Texture? _shown;

    /// <summary>The picture requested last; an earlier one that arrives later is not shown.</summary>
    private string _wanted = "";

    /// <summary>Whether the object is hidden until a picture is loaded.</summary>
    private bool _isHidden;

    /// <summary>Minutes that a copy is kept.</summary>
    [Stored] public uint maxSaveTime = 7 * 24 * 60;

    /// <param name="url">Where the picture is.</param>
    /// <param name="bInitHide">Hides the object until the picture is loaded.</param>
    public void LoadImage(string url, bool bInitHide)
    {
        if (string.IsNullOrEmpty(url))
        {
            GameDebug.LogError("image path is null or empty");
            return;
        }

        if (bInitHide)
        {
            _isHidden = true;
            CommonTool.SetActive(SceneObject, false);
        }
        CheckCacheDirectory();
        var name = GetFileName(url);
        if (name.Length == 0)
        {
            GameDebug.LogError("url.fileName is null or empty");
            return;
        }

        _wanted = name;
        if (GetComponent<RawImage>()?.Texture is { } current && current.Name == name)
        {
            Reveal(bInitHide);
            return;
        }

        var copy = _folder + name + ".png";
        MainGame.GetGlobalComp()?.StartRoutine(File.Exists(copy) ? LoadLocalImage(copy, bInitHide) : DownloadImage(url, copy, bInitHide));
    }

    public void CheckCacheDirectory()
    {
        if (_folder.Length > 0)
            return;

        _folder = PQOSManager.getOSBridge().getGameResPath().TrimEnd('/') + "/ImageCache/";
        Directory.CreateDirectory(_folder);
    }

    /// <summary>The part between the last "/" and the last ".", made safe as a file name; empty if there is none.</summary>
    public string GetFileName(string path)
    {
        var start = path.LastIndexOf('/') + 1;
        var end = path.LastIndexOf('.');
        if (end <= start)
            return "";

        var name = path[Math.Max(start, end - LongestName)..end];
        return string.Join('_', name.Split([.. Path.GetInvalidFileNameChars(), '\\', ':', '?', '*', '"', '<', '>', '|']));
    }

    /// <summary>Shows a finished download. False if it is not a picture, or if the object has no raw image.</summary>
    public bool SetImage(WebRequest www, string textureName, bool bInitHide) =>
        www.ToTexture() is { } texture && Show(texture, textureName, bInitHide);

    protected override void OnCreated()
    {
        CheckCacheDirectory();
        var oldest = DateTime.UtcNow.AddMinutes(-maxSaveTime);
        foreach (var copy in Directory.GetFiles(_folder, "*.png"))
        {
            if (File.GetLastWriteTimeUtc(copy) < oldest)
                Guard.Run(File.Delete, copy);
        }
    }

    protected override void OnDestroyed() => Destroy(_shown);

    /// <summary>Deletes a damaged copy, so that the next call downloads the picture again.</summary>
    private IEnumerator LoadLocalImage(string localPath, bool bInitHide)
    {
        using var request = WebRequest.Get("file://" + localPath);
        yield return request;
        if (request.ToTexture() is { } picture)
            ShowWanted(picture, localPath, bInitHide);
        else
            File.Delete(localPath);
    }

    private IEnumerator DownloadImage(string url, string savePath, bool bInitHide)
    {
        if (SafePath.Readable(url) is not { } address)
        {
            GameDebug.LogError("Unexpect path:" + url);
            yield break;
        }

        using var request = WebRequest.Get(address);
        yield return request;
        if (request.ToTexture() is not { } picture)
            yield break;

        Guard.Run(SafeFile.WriteAllBytes, savePath, picture.EncodePng());
        ShowWanted(picture, savePath, bInitHide);
    }

    private void ShowWanted(Texture picture, string path, bool reveals)
    {
        if (GetFileName(path) is var name && name == _wanted)
            Show(picture, name, reveals);
        else
            Destroy(picture);
    }

    private bool Show(Texture picture, string name, bool reveals)
    {
        if (!this.IsAlive() || GetComponent<RawImage>() is not { } image)
        {
            Destroy(picture);
            return false;
        }

        picture.Name = name;
        image.Texture = picture;
        Destroy(_shown);
        _shown = picture;
        Reveal(reveals);
        return true;
    }

    private void Reveal(bool isAsked)
    {
        if (isAsked || _isHidden)
            CommonTool.SetActive(SceneObject, true);
        _isHidden = false;
    }
}
