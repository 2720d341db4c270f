/*
 * Writes zip archives from a single file or a folder tree, and unpacks them through ZipReading.
 * Both ways of packing give SafeFile.Write a callback that creates the archive, adds the entries
 * and disposes it, so the archive is finished before it takes the target's place. Missing input
 * gives false throughout. ZipFile logs other failures and returns false, while ZipDirectory logs
 * those of files and lets those of the target reach the caller.
 */
using Hearth;
using ICSharpCode.SharpZipLib.Zip;
using Kiln;

/// <summary>Packs files and folder trees into zip archives, and unpacks them.</summary>
public static class ZipHelper
{
    private const int DefaultLevel = 6;

    public static bool Zip(string fileToZip, string zipedFile, string? password = null)
    {
        if (Directory.Exists(fileToZip))
            return ZipDirectory(fileToZip, zipedFile, password);
        return File.Exists(fileToZip) && ZipFile(fileToZip, zipedFile, password);
    }

    public static bool ZipDirectory(string folderToZip, string zipedFile, string? password = null)
    {
        if (!Directory.Exists(folderToZip))
            return false;

        // The callback returns nothing, so Pack's verdict leaves through this captured variable.
        // Pack catches failures of files, so false can come with an archive in place that lacks
        // entries.
        var complete = false;
        SafeFile.Write(zipedFile, file =>
        {
            using var archive = Create(file, password, DefaultLevel);
            complete = Pack(new DirectoryInfo(folderToZip), archive, "");
        });
        return complete;
    }

    public static bool ZipFile(string fileToZip, string zipedFile, string? password = null, int level = DefaultLevel)
    {
        if (!File.Exists(fileToZip))
            return false;

        try
        {
            // Read before SafeFile.Write starts, so an unreadable source fails before anything is
            // created.
            var content = File.ReadAllBytes(fileToZip);
            SafeFile.Write(zipedFile, file =>
            {
                using var archive = Create(file, password, level);
                archive.Add(Path.GetFileName(fileToZip), content);
            });
            return true;
        }
        catch (Exception e)
        {
            Log.Error("ZipFile error, " + e.Message);
            return false;
        }
    }

    /// <summary>
    /// False only means that there is no archive. A damaged one throws, and an entry that leads out
    /// of the folder is logged and skipped without changing the result.
    /// </summary>
    public static bool UnZip(string fileToUnZip, string zipedFolder, string? password = null)
    {
        if (!File.Exists(fileToUnZip))
            return false;

        using var archive = ZipReading.Open(fileToUnZip, password);
        archive.Unpack(zipedFolder);
        return true;
    }

    /// <summary>Adds one entry with the whole content.</summary>
    internal static void Add(this ZipOutputStream archive, string name, byte[] content)
    {
        archive.PutNextEntry(new ZipEntry(name) { DateTime = DateTime.Now, Size = content.Length });
        archive.Write(content);
        archive.CloseEntry();
    }

    private static ZipOutputStream Create(Stream file, string? password, int level)
    {
        // SafeFile.Write owns the stream and closes it, so disposing the archive leaves it open.
        var archive = new ZipOutputStream(file) { IsStreamOwner = false };
        archive.SetLevel(level);
        if (!string.IsNullOrEmpty(password))
            archive.Password = password;
        return archive;
    }

    /// <summary>False if anything is missing in the archive.</summary>
    /// <remarks>
    /// After a file that fails, the folder's other files are skipped, but its subfolders are packed.
    /// After a subfolder that fails, everything left is skipped.
    /// </remarks>
    private static bool Pack(DirectoryInfo folder, ZipOutputStream archive, string prefix)
    {
        // The slash marks a folder entry. Folder a with subfolder b gives a/ and a/b/, and a file
        // in b becomes a/b/c.txt.
        var path = $"{prefix}{folder.Name}/";
        var complete = true;
        try
        {
            // This entry has no content; the next PutNextEntry, or disposing the archive, closes
            // it.
            archive.PutNextEntry(new ZipEntry(path) { DateTime = DateTime.Now });
            foreach (var file in folder.GetFiles())
                archive.Add(path + file.Name, File.ReadAllBytes(file.FullName));
        }
        catch (Exception e)
        {
            Log.Error("ZipDirectory error, " + e.Message);
            complete = false;
        }

        foreach (var subFolder in folder.GetDirectories())
        {
            if (!Pack(subFolder, archive, path))
                return false;
        }

        return complete;
    }
}
