using Hearth;

namespace Kiln.Desktop;

/// <summary>Keeps the warnings and errors of this run and of the last one in the player's folder.</summary>
internal static class PlayerLog
{
    public static void Open(Folders folders)
    {
        AppDomain.CurrentDomain.UnhandledException += (_, args) => Log.Exception((Exception)args.ExceptionObject, "the program breaks off");
        var folder = Path.GetDirectoryName(folders.Persistent);
        var file = Path.Join(folder, "kiln.log");
        try
        {
            if (File.Exists(file))
                File.Move(file, Path.Join(folder, "kiln.last.log"), overwrite: true);
            Log.WriteTo(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"no log is kept: {failure.Message}");
        }
    }
}
