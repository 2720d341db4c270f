using Kiln;

namespace zr;

/// <summary>Base of the managers: one instance, created on first use on the main thread.</summary>
public class Singleton<T> where T : class, new()
{
    private static T? _instance;

    static Singleton() => Singletons.Register(Drop);

    public static T Instance => GetInstance();
    public static T instance => GetInstance();

    /// <summary>Null before the first use, and while the instance is being created.</summary>
    internal static T? Existing => _instance;

    public static T GetInstance() => _instance ??= new T();

    private static void Drop()
    {
        var old = _instance;
        _instance = null;
        (old as IDisposable)?.Dispose();
    }
}
