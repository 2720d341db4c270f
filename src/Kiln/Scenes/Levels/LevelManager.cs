using System.Collections;
using Hearth;
using KilnEngine;
using Newtonsoft.Json;
using Tessel;

namespace zr.Dungeon;

/// <summary>Makes the level data of a stage current and keeps the navigation mesh of its map loaded.</summary>
[ScriptVisible]
public class LevelManager : Singleton<LevelManager>
{
    private const string ResFolder = "Assets/Res/";
    private const int MostCached = 3;

    /// <summary>The last level files read, oldest first; requesting one again does not make it newer.</summary>
    private readonly OrderedDictionary<string, Data> _cache = [];

    private string _loadedMesh = "";

    /// <summary>Counts the requests for a mesh: the newest owns <see cref="IsLoadingNavmeshFile"/>.</summary>
    private int _meshRequest;

    /// <summary>A set bit closes its navigation area for every query. Bits are not counted: the first to open an area opens it.</summary>
    public ushort AreaExclude { get; set; }

    public bool IsLoadingNavmeshFile { get; set; }

    /// <summary>False while the mesh of the current scene is loading, or if loading failed.</summary>
    public bool HasNavmeshOfScene => !IsLoadingNavmeshFile && _loadedMesh == SceneMeshPath;

    private static string SceneMeshPath => MeshPath(SceneHelp.GetFirstStageId(SceneHelp.Instance.CurSceneID));

    public string Id2Path(uint id) => $"{ResFolder}DB/Tsl/data_tsl_{id}.bytes";

    public void SetAreaClose(int flags) => AreaExclude = (ushort)(AreaExclude | flags);

    public void SetAreaOpen(int flags) => AreaExclude = (ushort)(AreaExclude & ~flags);

    /// <summary>Loads a stage's level file and, unless already loaded, its map's mesh. The scene's id must be set first.</summary>
    public void LoadLevelFile(uint id, bool async)
    {
        LoadLevelFile(Id2Path(id), async);

        var mesh = MeshPath(id);
        _meshRequest++;
        IsLoadingNavmeshFile = mesh != _loadedMesh;
        if (IsLoadingNavmeshFile)
            MainGame.HeartBehavior!.StartRoutine(LoadMesh(mesh, _meshRequest));
    }

    /// <param name="async">Reads the JSON form from the resources, not the binary one from the table archive.</param>
    public void LoadLevelFile(string path, bool async)
    {
        if (async)
            MainGame.HeartBehavior!.StartRoutine(LoadText(path, asset => ReadJson(path, asset)));
        else
            OnLevelLoadFinished(LoadLevelFileTemporary(path));
    }

    /// <summary>The data of a stage, without making it current; null if it cannot be read.</summary>
    public Data? LoadLevelFileTemporary(uint id) => LoadLevelFileTemporary(Id2Path(id));

    public Data? LoadLevelFileTemporary(string path)
    {
        if (_cache.TryGetValue(path, out var data))
            return data;

        var name = path.Replace(ResFolder, "", StringComparison.Ordinal);
        if (name.Length == 0)
            return null;
        if (DBManager.Instance.LoadBinaryFileToStream(name) is not { } stream)
        {
            GameDebug.LogError("load binary data stream error: " + name);
            return null;
        }

        data = new Data();
        if (!TesselSerializeHelper.ConverSerializeDataToData(TesselSerializeHelper.LoadSceneDataBinaryWithStream(stream), data))
            return null;
        if (_cache.Count >= MostCached)
            _cache.RemoveAt(0);
        return _cache[path] = data;
    }

    /// <summary>Makes the data current, with every area open.</summary>
    public void OnLevelLoadFinished(Data? data)
    {
        if (data == null)
            return;
        AreaExclude = 0;
        DataManager.Instance.Data = data;
    }

    private static string MeshPath(uint stage) => $"{ResFolder}NavMesh/{SceneHelp.GetMapIdByStageId(stage)}.txt";

    /// <param name="use">Gets the loaded asset, or null, before it is released.</param>
    private static IEnumerator LoadText(string path, Action<EngineObject?> use)
    {
        var handle = new AssetResource();
        try
        {
            yield return ResourceLoader.Instance!.load_asset(path, typeof(TextAsset), handle);
            use(handle.asset_);
        }
        finally
        {
            handle.destroy();
        }
    }

    private void ReadJson(string path, EngineObject? asset)
    {
        const string unreadable = "LevelManager::CoLoadLevelFile, can not read level file:";
        if (asset == null)
            return;
        if (asset is not TextAsset { Bytes.Length: > 0 } text)
        {
            GameDebug.LogError(unreadable + path);
            return;
        }

        try
        {
            var data = LevelJson.Read(text.Text, new FileSerializerProcessor());
            OnLevelLoadFinished(data);
            ObjCachePoolMgr.Instance?.RecycleHostObject(data, ObjCachePoolType.JSON, path);
        }
        catch (JsonException failure)
        {
            GameDebug.LogError($"{unreadable}{path}: {failure.Message}");
        }
    }

    private IEnumerator LoadMesh(string path, int request)
    {
        try
        {
            yield return LoadText(path, asset => TakeMesh(path, asset));
        }
        finally
        {
            if (request == _meshRequest)
                IsLoadingNavmeshFile = false;
        }
    }

    private void TakeMesh(string path, EngineObject? asset)
    {
        // The player may have moved on to another map meanwhile.
        if (path != SceneMeshPath || asset == null)
            return;
        if (asset is not TextAsset { Bytes.Length: > 0 } text)
        {
            GameDebug.LogError("LevelManager::CoLoadNavmeshFile, can not read navmesh file:" + path);
            return;
        }

        _loadedMesh = ZNavMesh.LoadBuffer(text.Bytes) ? path : "";
        if (_loadedMesh != path)
            GameDebug.LogError("navmesh LoadBuffer error : " + path);
    }
}
