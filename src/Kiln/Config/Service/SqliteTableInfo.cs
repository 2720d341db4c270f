using Hearth;

namespace zr;

/// <summary>Where one table lies.</summary>
public class SqliteTableInfo
{
    public string table_file = "";

    /// <summary>Name of the database.</summary>
    public string sqlite_file = "";

    public bool use_password = true;

    /// <summary>Asset below "Assets/Res/" whose bundle holds the database; empty = the table archive.</summary>
    public string bundle_path = "";

    /// <summary>Member of the bundle; empty = called like the database.</summary>
    public string bundle_res_name = "";

    public Bundle? bundle;
}
