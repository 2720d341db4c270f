using Hearth;

namespace zr;

/// <summary>Where a table is stored.</summary>
public class SqliteTableInfo
{
    public string table_file = "";

    /// <summary>Name of the database.</summary>
    public string sqlite_file = "";

    public bool use_password = true;

    /// <summary>Asset below "Assets/Res/" whose bundle holds the database; empty for the table archive.</summary>
    public string bundle_path = "";

    /// <summary>File in the bundle; if empty, it has the database's name.</summary>
    public string bundle_res_name = "";

    public Bundle? bundle;
}
