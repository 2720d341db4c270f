/*
 * Shows a question with one or two buttons and hands back the answer through callbacks, through
 * Result, or through a routine that ends once Result is set. Each Show goes through Ask, which
 * resets the previous answer; a click goes through Answer, which calls the action, stores the
 * result and closes the box. Since there is one Result and one pair of actions, a new question
 * replaces the one before it.
 */
using System.Collections;
using Hearth;

/// <summary>The message box of the start-up and loading screens, with one or two buttons.</summary>
public class MessageBoxUI : Behaviour
{
    public enum EResult
    {
        /// <summary>The box is waiting for an answer.</summary>
        None = 0,
        OK = 1,
        Cancel = 2,
    }

    [Stored] public Label message = null!;
    [Stored] public Button? OkButton;
    [Stored] public Label OkButtonText = null!;
    [Stored] public Button? CancelButton;
    [Stored] public Label CancelButtonText = null!;

    private Action? _onOk;
    private Action? _onCancel;

    /// <summary>
    /// Keeps the last answer after the box has closed, until the next question resets it; AskOrQuit
    /// relies on this.
    /// </summary>
    public EResult Result { get; private set; }

    /// <summary>Undoes a fade.</summary>
    public void SetVisible()
    {
        if (GetComponent<CanvasGroup>() is { } group)
            group.Alpha = 1;
    }

    public void Show(string text, string? btn_text, Action? click_action)
    {
        Ask(text, btn_text, click_action);
        CancelButton?.SceneObject.SetActive(false);
        SceneObject.SetActive(true);
    }

    /// <summary>Without a text, the second button is visible but does not react.</summary>
    public void Show(string text, string? ok_text, string? cancel_text, Action? ok_action, Action? cancel_action)
    {
        Ask(text, ok_text, ok_action);
        _onCancel = cancel_action;
        if (CancelButton is not null)
        {
            CancelButton.Enabled = !string.IsNullOrEmpty(cancel_text);
            CancelButton.SceneObject.SetActive(true);
        }
        if (!string.IsNullOrEmpty(cancel_text))
            CancelButtonText.Text = cancel_text;
        SceneObject.SetActive(true);
    }

    /// <summary>Ends when the player has answered.</summary>
    public IEnumerator ShowRoutine(string text, string? btn_text)
    {
        // This method is not an iterator itself: the box appears at the call, and the returned
        // routine just waits.
        Show(text, btn_text, null);
        return WaitForAnswer();
    }

    public IEnumerator ShowRoutine(string text, string? ok_text, string? cancel_text)
    {
        Show(text, ok_text, cancel_text, null, null);
        return WaitForAnswer();
    }

    /// <summary>Continues if the player agrees; any other answer ends the program.</summary>
    public IEnumerator AskOrQuit(string question, string yes)
    {
        yield return ShowRoutine(question, yes, zr.TextHelper.BtnCancel);
        // Quit never finishes, so the caller's next step is not reached after a refusal.
        if (Result == EResult.Cancel)
            yield return Quit();
    }

    /// <summary>Ends the program; never returns.</summary>
    internal static IEnumerator Quit()
    {
        Application.Quit();
        // Application.Quit can return before the program has ended, so the loop holds back the
        // waiting routine until then.
        while (true)
            yield return null;
    }

    /// <summary>
    /// Gives no answer: while Result is None, a routine in WaitForAnswer has not met its end
    /// condition.
    /// </summary>
    public void Close() => SceneObject.SetActive(false);

    public void OnClickOk() => Answer(EResult.OK, ref _onOk);

    public void OnClickCancel() => Answer(EResult.Cancel, ref _onCancel);

    protected override void OnStart()
    {
        // The handlers are added once and look up the actions at the click, so Show can change the
        // actions freely.
        OkButton?.Clicked.Add(OnClickOk);
        CancelButton?.Clicked.Add(OnClickCancel);
    }

    private void Ask(string text, string? okText, Action? onOk)
    {
        SetVisible();
        message.Text = text;
        _onOk = onOk;
        // Without this, WaitForAnswer would end at once with the previous answer.
        Result = EResult.None;
        OkButtonText.Enabled = !string.IsNullOrEmpty(okText);
        if (!string.IsNullOrEmpty(okText))
            OkButtonText.Text = okText;
    }

    private IEnumerator WaitForAnswer()
    {
        while (Result == EResult.None)
            yield return null;
    }

    private void Answer(EResult result, ref Action? action)
    {
        Callbacks.CallOnce(ref action);
        Result = result;
        Close();
    }
}
