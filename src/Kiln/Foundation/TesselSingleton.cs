/*
 * Creates a T on first access by double-checked locking, and registers a callback that disposes
 * and forgets it, so that a later access builds a new one.
 */
using Kiln;

namespace Tessel;

/// <summary>Singleton base of the level-data toolkit, whose instance any thread may create.</summary>
public class Singleton<T> where T : class, new()
{
    private static readonly Lock _creation = new();
    private static volatile T? _instance;

    /// <summary>
    /// Statics of a generic type exist separately for each T, so each T registers its own callback.
    /// </summary>
    static Singleton() => Singletons.Register(Drop);

    public static T Instance
    {
        get
        {
            if (_instance is { } made)
                return made;

            lock (_creation)
                return _instance ??= new T();
        }
    }

    public static T GetInstance() => Instance;

    private static void Drop()
    {
        lock (_creation)
        {
            (_instance as IDisposable)?.Dispose();
            _instance = null;
        }
    }
}
