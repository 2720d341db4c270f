namespace Kiln.Sample.Server;

/// <summary>Finds the accounts' folder if the settings name none: the user's own, which all copies of the game share, or the spare one.</summary>
internal static class UserFolder
{
    /// <param name="spare">The folder to use if the user's own cannot be written.</param>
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
