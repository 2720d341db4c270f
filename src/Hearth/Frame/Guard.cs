/*
 * Calls a delegate and logs what it throws, so the caller goes on as if it had returned, though
 * the rest of that action is lost. The overloads with arguments allow static lambdas, which need
 * no closure.
 */
namespace Hearth;

/// <summary>Runs code so that an exception is logged and stops nothing else.</summary>
public static class Guard
{
    public static void Run(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    public static void Run<T>(Action<T> action, T argument)
    {
        try
        {
            action(argument);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    public static void Run<A, B>(Action<A, B> action, A first, B second)
    {
        try
        {
            action(first, second);
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }
}
