/*
 * Cuts .proto text into tokens on demand for ProtocolSchema, moving one position forward through
 * the text. Next does the cutting; Name, Number, Expect and SkipPast call it and throw if the
 * token does not fit. A token that was read cannot be put back, so callers decide on the one they
 * hold.
 */
namespace Kiln.Protocol;

/// <summary>Splits .proto text into words and symbols.</summary>
internal sealed class ProtoTokens(string text)
{
    private int _position;

    /// <summary>Reads the next word or symbol; empty at the end of the text.</summary>
    public string Next()
    {
        SkipBlanks();
        if (_position == text.Length)
            return "";

        var start = _position++;
        if (text[start] == '"')
        {
            // Also consumes the closing quote. The token keeps both quotes, and a ";" within them
            // cannot end a SkipPast.
            while (_position < text.Length && text[_position++] != '"') { }
        }
        else if (IsWordCharacter(text[start]))
        {
            while (_position < text.Length && IsWordCharacter(text[_position]))
                _position++;
        }

        return text[start.._position];
    }

    public string Name()
    {
        var word = Next();
        return word.Length > 0 && IsWordCharacter(word[0]) ? word : throw Error($"a name is missing before '{word}'");
    }

    /// <summary>
    /// A minus sign is a token of its own, so "-1" is refused here.
    /// </summary>
    public int Number()
    {
        var word = Next();
        return int.TryParse(word, out var number) ? number : throw Error($"'{word}' is no number");
    }

    public void Expect(string expected)
    {
        var word = Next();
        if (word != expected)
            throw Error($"'{expected}' expected, not '{word}'");
    }

    /// <summary>
    /// Stops at the first match and does not count nested braces.
    /// </summary>
    public void SkipPast(string end)
    {
        for (var word = Next(); word != end; word = Next())
            if (word.Length == 0)
                throw Error($"'{end}' is missing");
    }

    /// <summary>
    /// Returns the exception so that callers can throw it within an expression. The line is that of
    /// the last token read.
    /// </summary>
    public InvalidDataException Error(string message) =>
        new($"line {1 + text.AsSpan(0, _position).Count('\n')}: {message}");

    private void SkipBlanks()
    {
        while (_position < text.Length)
        {
            if (char.IsWhiteSpace(text[_position]))
            {
                _position++;
                continue;
            }

            if (!text.AsSpan(_position).StartsWith("//"))
                return;

            var end = text.IndexOf('\n', _position);
            // Stays on the line break, which the next round skips as white space before it looks
            // for another comment.
            _position = end < 0 ? text.Length : end;
        }
    }

    private static bool IsWordCharacter(char c) => char.IsAsciiLetterOrDigit(c) || c is '_' or '.';
}
