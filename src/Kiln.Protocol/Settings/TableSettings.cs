using System.Security.Cryptography;
using System.Text;

namespace Kiln.Protocol;

/// <summary>Passwords of the table archive and its databases.</summary>
public sealed class TableSettings
{
    /// <summary>Password of the archive: 16 printable ASCII characters.</summary>
    public string ArchivePassword { get; set; } = "";

    /// <summary>Password of the databases that take one: 12 lower-case letters and digits.</summary>
    public string DatabasePassword { get; set; } = "";

    /// <summary>The databases' key. SQLite's own way to make one from a password takes half a second for each opening.</summary>
    public string GetDatabaseKey() => $"x'{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(DatabasePassword)))}'";
}
