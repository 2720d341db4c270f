/// <summary>The folder of the repository, found upwards from the running program; test projects and the bench share this file.</summary>
internal static class Repository
{
    public static string Folder { get; } = Find();

    private static string Find()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Join(folder, "Kiln.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("the program does not run inside the repository");
        return folder;
    }
}
