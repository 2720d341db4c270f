using Hearth;
using Newtonsoft.Json;

namespace InEditor;

/// <summary>A value that lives in a JSON file. All who open one path share it, and the last to dispose writes it back.</summary>
/// <remarks>What is never disposed is never written.</remarks>
public sealed class SerializedFile<T> : IDisposable where T : class, new()
{
    /// <summary>By full path.</summary>
    public static readonly Dictionary<string, Info> Databases = [];

    /// <summary>A file that does not read as such a value is the caller's error.</summary>
    public SerializedFile(string path)
    {
        FilePath = Path.GetFullPath(path);
        Value = Load(FilePath);
    }

    /// <summary>None once it is disposed, like the value.</summary>
    public string? FilePath { get; private set; }

    public T? Value { get; private set; }

    public static T Load(string path)
    {
        if (Databases.TryGetValue(path, out var open))
            open.Refer++;
        else
            Databases.Add(path, open = new Info(path));
        return open.Value;
    }

    /// <returns>That was the last reference, and the file is written.</returns>
    public static bool Unload(string path)
    {
        if (!Databases.TryGetValue(path, out var open) || !open.Release())
            return false;

        Databases.Remove(path);
        open.Close();
        return true;
    }

    public void Dispose()
    {
        if (FilePath is not { } path)
            return;
        (FilePath, Value) = (null, null);
        Unload(path);
    }

    /// <summary>One file that is in use.</summary>
    public sealed class Info
    {
        /// <summary>Of a new file, which is held until it has its first content.</summary>
        private readonly FileStream? _stream;

        internal Info(string path)
        {
            FilePath = path;
            if (File.Exists(path))
                Value = JsonConvert.DeserializeObject<T>(File.ReadAllText(path)) ?? new T();
            else
                (_stream, Value) = (File.Create(path), new T());
        }

        public string FilePath { get; }

        public T Value { get; }

        public int Refer { get; set; } = 1;

        internal bool Release()
        {
            if (Refer >= 1)
                return --Refer == 0;
            Log.Error("引用减数错误！");
            return false;
        }

        internal void Close()
        {
            _stream?.Dispose();
            File.WriteAllText(FilePath, JsonConvert.SerializeObject(Value, Formatting.Indented));
        }
    }
}
