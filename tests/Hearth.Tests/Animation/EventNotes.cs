/*
 * Writes down the text of each event, then runs Reaction if one is set.
 */
namespace Hearth.Tests.Animation;

/// <summary>Receives clip events.</summary>
public sealed class EventNotes : Behaviour
{
    public List<string> Notes { get; set; } = [];

    public Action? Reaction { get; set; }

    /// <summary>
    /// Clip events find this method by its name, so renaming it breaks the tests' clips.
    /// </summary>
    private void Note(string text)
    {
        Notes.Add(text);
        Reaction?.Invoke();
    }
}
