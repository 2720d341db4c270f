namespace Kiln;

/// <summary>Calls into the phone's Java side. An implementation keeps no handle after a call, even if it fails.</summary>
public interface IJavaCalls
{
    bool HasClass(string className);

    /// <summary>Calls a static method, whose signature follows from the types of arguments and result.</summary>
    /// <param name="result">Text, int, long, float, bool or void.</param>
    object? CallStatic(string className, string method, Type result, params object[] arguments);

    /// <summary>Opens a file among the assets of the program's package; throws if it is missing.</summary>
    Stream OpenAsset(string fileName);

    /// <summary>Starts another application; false if the phone cannot launch it.</summary>
    bool Launch(string packageName);
}

/// <summary>Holds the access to Java. On a computer there is none, and every call throws.</summary>
public static class Java
{
    static Java() => Singletons.Register(() => Calls = new Absent());

    public static IJavaCalls Calls { get; set; } = new Absent();

    public static void Call(string className, string method, params object[] arguments) =>
        Calls.CallStatic(className, method, typeof(void), arguments);

    /// <summary>A result that is a text may be null.</summary>
    public static T Call<T>(string className, string method, params object[] arguments) =>
        (T)Calls.CallStatic(className, method, typeof(T), arguments)!;

    /// <summary>Null for an empty file.</summary>
    public static byte[]? ReadAsset(string fileName)
    {
        using var asset = Calls.OpenAsset(fileName);
        using var bytes = new MemoryStream();
        asset.CopyTo(bytes);
        return bytes.Length > 0 ? bytes.ToArray() : null;
    }

    private sealed class Absent : IJavaCalls
    {
        public bool HasClass(string className) => false;

        public object? CallStatic(string className, string method, Type result, params object[] arguments) => throw Failure();

        public Stream OpenAsset(string fileName) => throw Failure();

        public bool Launch(string packageName) => throw Failure();

        private static PlatformNotSupportedException Failure() => new("there is no Java on this device");
    }
}
