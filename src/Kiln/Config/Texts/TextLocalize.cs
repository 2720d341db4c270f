using Hearth;

namespace zr;

/// <summary>Keeps the raw text of a label and its size.</summary>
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
