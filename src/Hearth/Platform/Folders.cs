namespace Hearth;

/// <summary>Where an application keeps its files. All paths have "/" and no separator at the end.</summary>
public sealed class Folders
{
    public Folders(string? programFolder, string? storageFolder)
    {
        Data = Clean(programFolder ?? AppContext.BaseDirectory) + "/Hearth";
        Packaged = Data + "/Packaged";
        Resources = Data + "/Resources";
        Persistent = Clean(storageFolder ?? UserFolder()) + "/files";
    }

    /// <summary>The folder "Hearth" beside the program: callers reach the program's folder by "/.." or by cutting it off.</summary>
    public string Data { get; }

    /// <summary>What was installed with the program beside the built-in resources; read only.</summary>
    public string Packaged { get; }

    /// <summary>Plain files of the built-in resources.</summary>
    public string Resources { get; }

    /// <summary>What the program stores for its user; the last folder is called "files".</summary>
    public string Persistent { get; }

    /// <summary>The file below a folder whose path is equal but for letter case, or none.</summary>
    /// <param name="path">Relative, with either separator; one that leaves the folder finds nothing.</param>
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
