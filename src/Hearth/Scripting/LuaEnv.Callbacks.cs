/*
 * Keeps one callback per Lua function without keeping it alive, so that converting the same
 * function twice gives the same delegate.
 */
namespace Hearth;

public sealed unsafe partial class LuaEnv
{
    private const int FirstSweep = 256;

    /// <summary>Callbacks by function address, which stays valid while the callback lives.</summary>
    private readonly Dictionary<nint, WeakReference<LuaCallback>> _callbacks = [];
    private int _nextSweep = FirstSweep;

    internal LuaCallback CallbackOf(LuaStack lua, int index)
    {
        var address = lua.Address(index);
        if (_callbacks.TryGetValue(address, out var known) && known.TryGetTarget(out var callback))
            return callback;

        if (_callbacks.Count >= _nextSweep)
            SweepCallbacks();
        callback = new LuaCallback(new LuaFunction(lua, index));
        _callbacks[address] = new WeakReference<LuaCallback>(callback);
        return callback;
    }

    private void SweepCallbacks()
    {
        foreach (var (address, callback) in _callbacks)
        {
            // Dictionary allows Remove during its own enumeration.
            if (!callback.TryGetTarget(out _))
                _callbacks.Remove(address);
        }

        // With 300 callbacks left, the next sweep waits for 600 entries, so sweeps stay rare as
        // the number grows.
        _nextSweep = Math.Max(FirstSweep, 2 * _callbacks.Count);
    }
}
