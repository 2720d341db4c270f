namespace Corvid;

/// <summary>The log of the publisher's layer, whose lines may come from any thread.</summary>
public static partial class Debug
{
    public static void Update()
    {
    }
}
