namespace Hearth;

/// <summary>A line of text with caret and selection, edited by keys.</summary>
internal sealed class TextEdit
{
    public string Text { get; private set; } = "";

    /// <summary>Index of the character after the caret.</summary>
    public int Caret { get; private set; }

    /// <summary>The selection's other end; equal to the caret if nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selected => Text[SelectionStart..SelectionEnd];

    public void Replace(string text)
    {
        Text = text;
        Caret = Math.Min(Caret, text.Length);
        Anchor = Math.Min(Anchor, text.Length);
    }

    /// <summary>Replaces the selection with text.</summary>
    public void Insert(string text)
    {
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(SelectionEnd));
        Caret = Anchor = start + text.Length;
    }

    public void MoveTo(int index, bool selecting)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!selecting)
            Anchor = Caret;
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    /// <summary>Applies a key to text and caret; false for keys that affect neither.</summary>
    public bool Apply(KeyCode key, bool byWord, bool selecting)
    {
        switch (key)
        {
            case KeyCode.Left:
                MoveTo(Caret != Anchor && !selecting ? SelectionStart : Before(Caret, byWord), selecting);
                return true;
            case KeyCode.Right:
                MoveTo(Caret != Anchor && !selecting ? SelectionEnd : After(Caret, byWord), selecting);
                return true;
            case KeyCode.Home:
                MoveTo(0, selecting);
                return true;
            case KeyCode.End:
                MoveTo(Text.Length, selecting);
                return true;
            case KeyCode.Backspace:
                Remove(Before(Caret, byWord));
                return true;
            case KeyCode.Delete:
                Remove(After(Caret, byWord));
                return true;
            default:
                return false;
        }
    }

    private void Remove(int upTo)
    {
        if (Caret == Anchor)
            Anchor = upTo;
        Insert("");
    }

    private int After(int index, bool byWord)
    {
        if (index >= Text.Length)
            return index;
        index += FontCut.ClusterLength(Text, index);
        while (byWord && index < Text.Length && !(Text[index - 1] == ' ' && Text[index] != ' '))
            index++;
        return index;
    }

    private int Before(int index, bool byWord)
    {
        if (index <= 0)
            return 0;
        var at = 0;
        // A letter and its marks count as one, so the search starts at the text's beginning, where a letter surely starts.
        for (var next = 0; next < index; next += FontCut.ClusterLength(Text, next))
            at = next;
        while (byWord && at > 0 && !(Text[at - 1] == ' ' && Text[at] != ' '))
            at--;
        return at;
    }
}
