namespace Hearth;

/// <summary>Folders for an application's files. All paths use "/" and have no separator at the end.</summary>
public sealed class Folders
{
    public Folders(string? programFolder, string? storageFolder)
    {
        Data = Clean(programFolder ?? AppContext.BaseDirectory) + "/Hearth";
        Packaged = Data + "/Packaged";
        Resources = Data + "/Resources";
        Persistent = Clean(storageFolder ?? UserFolder()) + "/files";
    }

    /// <summary>The folder "Hearth". Callers reach the program's folder around it by "/.." or by cutting off the last part.</summary>
    public string Data { get; }

    /// <summary>Packaged content installed with the program; read-only.</summary>
    public string Packaged { get; }

    /// <summary>Folder of the built-in resources.</summary>
    public string Resources { get; }

    /// <summary>Folder for the user's data; its name is "files".</summary>
    public string Persistent { get; }

    /// <summary>Finds a file below a folder, ignoring letter case; null if there is none.</summary>
    /// <param name="path">A relative path, with either separator. Paths that leave the folder find nothing.</param>
    public static string? Find(string folder, string path)
    {
        var found = folder;
        foreach (var part in path.Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (part is "." or "..")
                return null;
            var exact = Path.Join(found, part);
            found = Path.Exists(exact) ? exact : Entries(found).FirstOrDefault(entry =>
                Path.GetFileName(entry.AsSpan()).Equals(part, StringComparison.OrdinalIgnoreCase));
            if (found is null)
                return null;
        }
        return File.Exists(found) ? found : null;
    }

    private static IEnumerable<string> Entries(string folder) =>
        Directory.Exists(folder) ? Directory.EnumerateFileSystemEntries(folder) : [];

    private static string UserFolder() => Path.Join(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        AppDomain.CurrentDomain.FriendlyName);

    private static string Clean(string folder) => Path.GetFullPath(folder).Replace('\\', '/').TrimEnd('/');
}
