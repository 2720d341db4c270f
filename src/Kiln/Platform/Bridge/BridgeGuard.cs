using System.Runtime.CompilerServices;

/// <summary>Runs operations of a bridge: a failure is logged with the operation's name and answered with a neutral value.</summary>
internal static class BridgeGuard
{
    /// <returns>False if the operation failed.</returns>
    public static bool Try(Action action, [CallerMemberName] string operation = "") => Ask(() =>
    {
        action();
        return true;
    }, false, operation);

    public static T Ask<T>(Func<T> answer, T neutral, [CallerMemberName] string operation = "")
    {
        try
        {
            return answer();
        }
        catch (Exception failure)
        {
            GameDebug.LogError($"{operation} error: {failure.Message}");
            return neutral;
        }
    }
}
