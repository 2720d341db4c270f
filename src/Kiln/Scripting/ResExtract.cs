/*
 * Looks up script files in an archive held in memory. The constructor reads the entry table once
 * into a map from key to offset; GetFileBytes checks and copies a file's block when it is first
 * asked for, then serves that copy from _files. Damaged tables and blocks are logged and lead to
 * missing files instead of an exception. Destroy sets the head to null, after which LiveHead logs
 * an error and lookups find nothing.
 */
using System.Buffers.Binary;
using System.Text;
using Hearth;

/// <summary>Reads and writes script archives: a table of keys and offsets, then the files.</summary>
public sealed partial class ResExtract
{
    private const int HeaderStart = 4;
    private const int EntriesStart = 5;

    /// <summary>
    /// Shared by all archives and not emptied by Destroy, since a key depends on the module's name
    /// alone.
    /// </summary>
    private static readonly Dictionary<string, string> _moduleKeys = [];

    private readonly Dictionary<string, byte[]> _files = [];
    private byte[] _archive;
    private HeadInfo? _head;

    /// <summary>
    /// Keeps the caller's array, not a copy, and later reads go to it, so its content must not
    /// change.
    /// </summary>
    public ResExtract(byte[] archive)
    {
        _archive = archive;
        _head = ReadHead(archive);
    }

    /// <summary>The part before the files; offsets count from the archive's first byte.</summary>
    public sealed record HeadInfo(int headSize, bool isBinary, Dictionary<string, int> fileOffsets);

    /// <summary>Whether the archive holds compiled chunks.</summary>
    public bool IsBinary() => _head?.isBinary ?? false;

    public bool IsExistFile(string key) => LiveHead()?.fileOffsets.ContainsKey(key) ?? false;

    /// <summary>The bytes of a file, or null. All callers share one array and only read it.</summary>
    public byte[]? GetFileBytes(string key)
    {
        if (LiveHead() is not { } head)
            return null;
        if (_files.TryGetValue(key, out var known))
            return known;
        if (!head.fileOffsets.TryGetValue(key, out var offset))
        {
            Log.Error("GetFileBytes cannot find file: " + key);
            return null;
        }

        // Offsets are checked only here, not in ReadHead. A failure is not remembered, so asking
        // again logs it again.
        if (ReadBlock(_archive, offset) is not { } bytes)
        {
            Log.Error("GetFileBytes file lies outside the archive: " + key);
            return null;
        }

        return _files[key] = bytes;
    }

    public void Destroy()
    {
        _head = null;
        _archive = [];
        _files.Clear();
    }

    /// <summary>The key of a module: the last part of its name, with ".lua".</summary>
    public static string GetModuleKey(string moduleName)
    {
        // Without a separator LastIndexOfAny gives -1, so the whole name is kept; "ui.main" gives
        // "main.lua".
        if (!_moduleKeys.TryGetValue(moduleName, out var key))
            _moduleKeys[moduleName] = key = moduleName[(moduleName.LastIndexOfAny(['.', '/']) + 1)..] + ".lua";
        return key;
    }

    private HeadInfo? LiveHead()
    {
        if (_head == null)
            Log.Error("HeadInfo is null");
        return _head;
    }

    private static HeadInfo ReadHead(ReadOnlySpan<byte> archive)
    {
        var offsets = new Dictionary<string, int>();
        if (archive.Length < EntriesStart)
        {
            Log.Error("script archive is too short for a header");
            return new HeadInfo(0, false, offsets);
        }

        var headSize = BinaryPrimitives.ReadInt32LittleEndian(archive);
        // Counted as long, since a damaged size near the int limit would overflow. A negative size
        // gives no entries.
        var end = (long)headSize + HeaderStart;
        for (var position = EntriesStart; position < end;)
        {
            // Past the archive's end, 0 stands in for the length, and the check below then stops
            // the loop; entries read so far are kept.
            var keyLength = position < archive.Length ? archive[position] : 0;
            var offsetAt = position + 1 + keyLength;
            if (offsetAt + sizeof(int) > archive.Length)
            {
                Log.Error("script archive ends inside its entry table");
                break;
            }

            var key = Encoding.UTF8.GetString(archive.Slice(position + 1, keyLength));
            offsets[key] = BinaryPrimitives.ReadInt32LittleEndian(archive[offsetAt..]);
            position = offsetAt + sizeof(int);
        }

        return new HeadInfo(headSize, archive[HeaderStart] != 0, offsets);
    }

    private static byte[]? ReadBlock(ReadOnlySpan<byte> archive, int offset)
    {
        // Subtracting from the length cannot overflow, as adding to a damaged offset could.
        if (offset < 0 || offset > archive.Length - sizeof(int))
            return null;

        var length = BinaryPrimitives.ReadInt32LittleEndian(archive[offset..]);
        var start = offset + sizeof(int);
        // A length of 0 gives an empty array, not null. The copy stays usable after Destroy.
        return length < 0 || length > archive.Length - start ? null : archive.Slice(start, length).ToArray();
    }
}
