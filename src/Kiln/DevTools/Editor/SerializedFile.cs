using Hearth;
using Newtonsoft.Json;

namespace InEditor;

/// <summary>A value stored in a JSON file. All who open the same path share it, and the last to dispose it writes it back.</summary>
/// <remarks>A value that is never disposed is never written.</remarks>
public sealed class SerializedFile<T> : IDisposable where T : class, new()
{
    /// <summary>Open files by full path.</summary>
    public static readonly Dictionary<string, Info> Databases = [];

    /// <summary>Throws if the file holds something else than a value of this type.</summary>
    public SerializedFile(string path)
    {
        FilePath = Path.GetFullPath(path);
        Value = Load(FilePath);
    }

    /// <summary>Null once disposed, like the value.</summary>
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

    /// <returns>Whether that was the last reference, so that the file was written.</returns>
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

    /// <summary>A file in use.</summary>
    public sealed class Info
    {
        /// <summary>Stream of a new file, kept open until the first content is written.</summary>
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
