namespace zr;

/// <summary>Remembers instances of templates that can be used again.</summary>
public static partial class ObjInstHelp
{
    public static void ClearInstedObject()
    {
    }
}
