/// <summary>Handles folder trees, files in a phone's package, and addresses without a scheme.</summary>
public static class CommonTools
{
    /// <summary>A file in the package of a phone with Java; null if it is empty or cannot be read.</summary>
    public static byte[]? LoadExternalFileData(string fileName)
    {
        try
        {
            return Kiln.Java.ReadAsset(fileName);
        }
        catch (Exception failure)
        {
            GameDebug.LogError("loadExternalFileData error: " + failure.Message);
            return null;
        }
    }

    /// <summary>Copies a folder, except entries whose full path contains an excluded name. True even if there is nothing to copy.</summary>
    public static bool CopyDirectory(string sourcePath, string destinationPath, bool overwriteexisting, IReadOnlyCollection<string> excludeNames)
    {
        try
        {
            if (Directory.Exists(sourcePath))
                Copy(new DirectoryInfo(sourcePath), destinationPath, overwriteexisting, excludeNames);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    public static void DeleteDirectory(string path)
    {
        try
        {
            Directory.Delete(path, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Another program may have released a file in the folder by now.
            Directory.Delete(path, recursive: true);
        }
    }

    public static string ConvertUrlToHttps(string url)
    {
        if (url.StartsWith("http://", StringComparison.Ordinal) || url.StartsWith("https://", StringComparison.Ordinal))
            return url;
        return (zr.Const.IsPCRelease ? "https://" : "http://") + url;
    }

    private static void Copy(DirectoryInfo source, string destination, bool overwrite, IReadOnlyCollection<string> excluded)
    {
        var entries = source.GetFileSystemInfos();
        Directory.CreateDirectory(destination);
        foreach (var entry in entries)
        {
            if (excluded.Any(text => text.Length > 0 && entry.FullName.Contains(text, StringComparison.Ordinal)))
                continue;

            var target = Path.Combine(destination, entry.Name);
            if (entry is DirectoryInfo folder)
                Copy(folder, target, overwrite, excluded);
            else
                ((FileInfo)entry).CopyTo(target, overwrite);
        }
    }
}
