/// <summary>Runs a stored callback and forgets it.</summary>
internal static class Callbacks
{
    /// <summary>Clears the field first, so the callback may set the next one.</summary>
    public static void CallOnce(ref Action? callback)
    {
        var due = callback;
        callback = null;
        due?.Invoke();
    }
}
