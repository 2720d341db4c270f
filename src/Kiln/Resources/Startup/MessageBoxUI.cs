using System.Collections;
using Hearth;

/// <summary>The message box of the start-up and loading screens.</summary>
public partial class MessageBoxUI : Behaviour
{
    public enum Result
    {
        None = 0,
        OK = 1,
        Cancel = 2,
    }

    public Result Answer { get; protected set; }

    /// <summary>Ends when the player has answered; without a second text there is one button.</summary>
    public IEnumerator ShowRoutine(string text, string ok, string? cancel = null)
    {
        yield break;
    }
}
