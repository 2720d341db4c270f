using System.Security.Cryptography;
using Hearth;

/// <summary>Copies the table archive that came with the program to where the game looks for it.</summary>
internal static class PackagedTables
{
    /// <summary>Copies the archive if the game's copy is missing or different.</summary>
    public static void Install(string folder)
    {
        var archive = zr.ResNameMapping.Instance.GetTableFileName(false);
        var packaged = Path.Join(Application.Folders.Packaged, archive);
        var installed = folder + archive;
        if (File.Exists(packaged) && !IsSame(packaged, installed))
            Kiln.SafeFile.WriteAllBytes(installed, File.ReadAllBytes(packaged));
    }

    private static bool IsSame(string one, string other) =>
        File.Exists(other) && new FileInfo(one).Length == new FileInfo(other).Length && Digest(one).AsSpan().SequenceEqual(Digest(other));

    private static byte[] Digest(string file)
    {
        using var stream = File.OpenRead(file);
        return MD5.HashData(stream);
    }
}
