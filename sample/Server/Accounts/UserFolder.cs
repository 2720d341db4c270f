namespace Kiln.Sample.Server;

/// <summary>Where the accounts lie when the settings name no folder: with the user's own files, so that all players' folders share them.</summary>
internal static class UserFolder
{
    /// <param name="spare">Serves where the user's own cannot be written.</param>
    public static string Find(string? spare)
    {
        var own = Path.Join(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "kiln-server");
        return spare is null || CanWrite(own) ? own : spare;
    }

    private static bool CanWrite(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Join(folder, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
