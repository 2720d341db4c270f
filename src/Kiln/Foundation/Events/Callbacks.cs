/// <summary>Runs a stored callback and forgets it.</summary>
internal static class Callbacks
{
    /// <summary>Clears the field before the call, so the callback may set it again.</summary>
    public static void CallOnce(ref Action? callback)
    {
        var due = callback;
        callback = null;
        due?.Invoke();
    }
}
