namespace Kiln.Chance;

/// <summary>Something that is not as it should be.</summary>
/// <param name="cause">A few fixed words: seeds that fail for the same cause are counted together.</param>
internal sealed class Fault(string cause, string details) : Exception($"{cause}: {details}")
{
    public string Cause => cause;

    public static void Unless(bool isRight, string cause, string details = "")
    {
        if (!isRight)
            throw new Fault(cause, details);
    }
}
