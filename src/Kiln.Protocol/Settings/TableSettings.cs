using System.Security.Cryptography;
using System.Text;

namespace Kiln.Protocol;

/// <summary>What the table archive and its databases are protected with.</summary>
public sealed class TableSettings
{
    /// <summary>Of the archive: 16 printable ASCII characters.</summary>
    public string ArchivePassword { get; set; } = "";

    /// <summary>Of the databases that take one: 12 lower-case letters and digits.</summary>
    public string DatabasePassword { get; set; } = "";

    /// <summary>The databases' key, made here: SQLite's own way from a password takes half a second for each opening.</summary>
    public string GetDatabaseKey() => $"x'{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(DatabasePassword)))}'";
}
