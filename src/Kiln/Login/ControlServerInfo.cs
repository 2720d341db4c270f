/*
 * Loads the text on the first GetConfig and keeps it decrypted in memory. Reading and writing both
 * run inside Try, which logs a failure instead of throwing, so callers of GetConfig get an empty
 * string when nothing could be read.
 */
using System.Text;
using Hearth;
using Kiln.Protocol;

namespace zr;

/// <summary>An encrypted text about the control server, which ships with the program.</summary>
/// <remarks>The file contains the length of the encrypted text in four bytes, then the text.</remarks>
public class ControlServerInfo
{
    private const string FileName = "info.data";

    private static ControlServerInfo? _instance;

    private readonly string _path = $"{Application.Folders.Packaged}/{ResNameMapping.Instance.GetMappingName(FileName)}";
    private string _config = "";

    /// <summary>
    /// Dropping the instance also drops its cached text, so the next use reads the file again.
    /// </summary>
    static ControlServerInfo() => Kiln.Singletons.Register(() => _instance = null);

    public static ControlServerInfo Instance => _instance ??= new ControlServerInfo();

    private static byte[] Key => Encoding.UTF8.GetBytes(KilnSettings.Current.ControlServer.InfoKey);

    public string GetConfig()
    {
        // A failed read leaves the text empty, so the next call tries again.
        if (_config.Length == 0)
            ReadInfo();
        return _config;
    }

    public void ReadInfo() => Try("loadFile", () =>
    {
        using var reader = new BinaryReader(File.OpenRead(_path));
        var length = reader.ReadInt32();
        // ReadBytes would silently return fewer bytes at the end of the file. With 20 bytes in
        // all, 16 follow the length, so 17 is refused.
        if (length < 0 || length > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new InvalidDataException("the file is shorter than it says");
        _config = Encoding.UTF8.GetString(EncryptUtils.Decrypt(reader.ReadBytes(length), Key));
    });

    /// <summary>
    /// Leaves the cached text alone; GetConfig returns the earlier one until ReadInfo runs.
    /// </summary>
    public void WriteInfo(string info)
    {
        if (string.IsNullOrEmpty(info))
        {
            GameDebug.LogError("ControlServerInfo writeInfo is empty");
            return;
        }

        Try("writeInfo", () =>
        {
            // Encrypted before File.Create empties the file, so a failure here leaves the old
            // content.
            var secret = EncryptUtils.Encrypt(Encoding.UTF8.GetBytes(info), Key);
            using var writer = new BinaryWriter(File.Create(_path));
            writer.Write(secret.Length);
            writer.Write(secret);
        });
    }

    private static void Try(string operation, Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"ControlServerInfo {operation} failed: {failure.Message}");
        }
    }
}
