/// <summary>Runs callbacks that are due only once.</summary>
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
