using Hearth;

namespace zr;

/// <summary>The table service: knows every table reader, loads them at start-up and answers queries.</summary>
/// <remarks>Loading is in DBManager.Loading.cs, open databases in DBManager.Databases.cs, cached queries in
/// DBManager.Queries.cs. Main thread only.</remarks>
[ScriptVisible]
public partial class DBManager : Singleton<DBManager>, IDisposable
{
    /// <summary>Base of all table readers and text resources.</summary>
    [ScriptVisible]
    public class DBBase
    {
        public bool IsLoaded;

        public virtual void Load()
        {
        }

        public virtual void Unload()
        {
        }
    }

    public const string CharIndexTable = "data_chars_index";

    public static string AssetsResPath = "Assets/Res";

    /// <summary>Readers by class name in lower case.</summary>
    private readonly Dictionary<string, DBBase> _readers = [];

    private readonly Dictionary<Type, DBBase> _readersByType = [];

    /// <summary>Readers waiting for their first load, in order.</summary>
    private readonly List<string> _toLoad = [];

    private bool _isRegistered;

    public bool IsLoadAllFinished { get; protected set; }

    public float CurProcess => 0;

    public string LatestVbn => "0";

    internal static string GetDBUpdateUrl() => CommonTools.ConvertUrlToHttps(PQOSManager.getOSBridge().getUpdateCheckUrl());

    /// <summary>Throws if a class of the same short name is already registered.</summary>
    public void RegisterDB(DBBase db)
    {
        var key = db.GetType().Name.ToLowerInvariant();
        _readers.Add(key, db);
        _readersByType.Add(db.GetType(), db);
        _toLoad.Add(key);
    }

    public DBBase? GetDB(string name) => _readers.GetValueOrDefault(name.ToLowerInvariant());

    public T? GetDB<T>() where T : DBBase => _readersByType.GetValueOrDefault(typeof(T)) as T;

    public void Unload()
    {
        foreach (var reader in _readers.Values)
        {
            reader.Unload();
            reader.IsLoaded = false;
        }
        IsLoadAllFinished = false;
    }

    public void Dispose()
    {
        CloseAllSqliteDB();
        DBBundle?.Close(destroyAssets: true);
        GC.SuppressFinalize(this);
    }
}
