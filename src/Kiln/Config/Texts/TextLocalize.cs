using Hearth;

namespace zr;

/// <summary>Keeps the raw text and the font size of a label.</summary>
public class TextLocalize : Behaviour
{
    [Stored] public string rawContent = "";
    [Stored] public int fontSize;

    public void AddText(string text, int size)
    {
        rawContent = text;
        fontSize = size;
    }

    public string GetText() => rawContent;
}
