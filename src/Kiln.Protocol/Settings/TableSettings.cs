namespace Kiln.Protocol;

/// <summary>What the table archive and its databases are protected with.</summary>
public sealed class TableSettings
{
    /// <summary>Of the archive: 16 printable ASCII characters.</summary>
    public string ArchivePassword { get; set; } = "";

    /// <summary>Of the databases that take one: 12 lower-case letters and digits.</summary>
    public string DatabasePassword { get; set; } = "";
}
