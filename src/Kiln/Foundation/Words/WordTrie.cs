namespace zr;

/// <summary>A list of words as a tree of characters, for finding them in a text.</summary>
internal sealed class WordTrie
{
    private const char Mask = '*';

    private readonly Node _root = new();

    private sealed class Node
    {
        public Dictionary<char, Node>? Children;
        public bool EndsWord;

        public Node? Next(char c) => Children?.GetValueOrDefault(c);
    }

    public void Add(string word)
    {
        if (word.Length == 0)
            return;

        var node = _root;
        foreach (var c in word)
            node = (node.Children ??= []).GetOrNew(c);

        node.EndsWord = true;
    }

    public bool IsIn(string text)
    {
        for (var i = 0; i < text.Length; i++)
        {
            if (LongestAt(text, i) > 0)
                return true;
        }

        return false;
    }

    /// <summary>The text with all words masked; the same string if there are none.</summary>
    public string MaskAll(string text)
    {
        char[]? masked = null;
        for (var i = 0; i < text.Length; i++)
        {
            var length = LongestAt(text, i);
            if (length == 0)
                continue;

            masked ??= text.ToCharArray();
            masked.AsSpan(i, length).Fill(Mask);
            i += length - 1;
        }

        return masked == null ? text : new string(masked);
    }

    /// <summary>Length of the longest word that starts there, or 0.</summary>
    private int LongestAt(string text, int start)
    {
        var longest = 0;
        var node = _root.Next(text[start]);
        for (var i = start; node != null; node = ++i < text.Length ? node.Next(text[i]) : null)
        {
            if (node.EndsWord)
                longest = i + 1 - start;
        }

        return longest;
    }
}
