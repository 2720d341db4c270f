namespace Hearth;

/// <summary>Styles of letters; the numbers are those of templates.</summary>
[Flags]
public enum FontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    BoldAndItalic = Bold | Italic,
}
