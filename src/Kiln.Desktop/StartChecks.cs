using Hearth;
using ICSharpCode.SharpZipLib;
using Kiln.Protocol;
using zr;

namespace Kiln.Desktop;

/// <summary>Finds out before the start what would keep the game from working, and says in one line what to change.</summary>
internal static class StartChecks
{
    /// <summary>Keeps other runs of the game out of the player's folder until the result is disposed of.</summary>
    /// <exception cref="IOException">The folder cannot be written, or another run uses it.</exception>
    public static IDisposable ClaimPlayerFolder(Folders folders)
    {
        var folder = Path.GetDirectoryName(folders.Persistent)!;
        try
        {
            Directory.CreateDirectory(folders.Persistent);
            File.Create(Path.Join(folder, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw NotWritable(folder, failure);
        }
        try
        {
            return new FileStream(Path.Join(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (UnauthorizedAccessException failure)
        {
            // Another user has played in this folder.
            throw NotWritable(folder, failure);
        }
        catch (IOException failure)
        {
            throw new IOException($"Kiln is already running in {folder}. Give this one a folder of its own with --player.", failure);
        }
    }

    /// <exception cref="InvalidDataException">The edition for computers has no channel.</exception>
    public static void CheckEdition(string settingsFile)
    {
        if (KilnSettings.Current.Platform.Edition == Edition.PCRelease && PcEdition.Channel == PCReleaseChannelType.NotPCRelease)
            throw new InvalidDataException(
                $"{settingsFile}: Pc.Channel must be one of {string.Join(", ", Enum.GetNames<PCReleaseChannelType>()[1..])}");
    }

    /// <exception cref="IOException">There is no packed world.</exception>
    /// <exception cref="InvalidDataException">The settings do not open the world's tables.</exception>
    public static void CheckWorld(Folders folders, string settingsFile)
    {
        var tables = Path.Join(folders.Packaged, ResNameMapping.Instance.GetTableFileName(true));
        if (!File.Exists(tables))
            throw new IOException($"There is no world in {Path.GetDirectoryName(folders.Data)}. Name its folder with --world, or start ./play.");
        try
        {
            Utils.ZipClass.GetInstance().UnZipFileToMemoryEx(tables, KilnSettings.Current.Tables.ArchivePassword);
        }
        catch (Exception failure) when (failure is SharpZipBaseException or InvalidDataException)
        {
            throw new InvalidDataException($"{settingsFile}: Tables.ArchivePassword does not open {tables}", failure);
        }
    }

    private static IOException NotWritable(string folder, Exception failure) =>
        new($"The player's folder {folder} cannot be written to. Name another one with --player.", failure);
}
