using System.Text;

namespace Kiln;

/// <summary>Writes a new file next to the old one and renames it, so that a crash or a failure leaves the old one intact.</summary>
public static class SafeFile
{
    /// <summary>In bytes. No usual file system allows more.</summary>
    internal const int LongestName = 255;

    private const string Ending = ".new";

    public static void WriteAllText(string path, string text) => WriteAllBytes(path, Encoding.UTF8.GetBytes(text));

    public static void WriteAllBytes(string path, byte[] bytes) => Write(path, file => file.Write(bytes));

    public static void Write(string path, Action<Stream> fill)
    {
        var fresh = NameBeside(path);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        try
        {
            using (var file = File.Create(fresh))
                fill(file);
            Replace(fresh, path);
        }
        catch
        {
            Discard(fresh);
            throw;
        }
    }

    /// <summary>Moves a file to a place where another one may exist, even while that one is being read.</summary>
    /// <remarks>Windows refuses to overwrite an open file, but lets it be moved and deleted if its readers allow that.</remarks>
    public static void Replace(string from, string to)
    {
        try
        {
            File.Move(from, to, overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException && File.Exists(from) && File.Exists(to))
        {
            var old = $"{to}.{Path.GetRandomFileName()}";
            File.Move(to, old);
            try
            {
                File.Move(from, to);
            }
            catch
            {
                File.Move(old, to);
                throw;
            }
            Discard(old);
        }
    }

    /// <summary>The name for the new version. One that has no room for an ending loses its own.</summary>
    private static string NameBeside(string path) =>
        (Encoding.UTF8.GetByteCount(Path.GetFileName(path)) + Ending.Length <= LongestName ? path : path[..^Ending.Length]) + Ending;

    /// <summary>Deletes a leftover file. It may stay if another program, such as a virus scanner, holds it open.</summary>
    private static void Discard(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
    }
}
