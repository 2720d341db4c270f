/*
 * Holds the plate's rows of text and its speech bubble. Init calls FindTexts first and FindBubble
 * last; from then on the properties read and write the labels themselves. An open bubble also
 * matters to placement, since IsSpeaking keeps the plate from giving way. The bubble closes
 * through its timer, or through OnDestroyed, which calls HideDialogBubble with 0.
 */
using Hearth;

/// <summary>The rows of text, and the bubble above them.</summary>
public partial class UI3DText
{
    /// <summary>
    /// Keeps a name that is set before Init, until FindTexts can write it into the label.
    /// </summary>
    private string _name = "";
    /// <summary>
    /// The size found at Init, which OnDestroyed restores before the visual is recycled; 0 means
    /// there is nothing to restore.
    /// </summary>
    private int _usualFontSize;
    private Transform? _nameRow;
    private Label? _guild;
    private Label? _mate;
    private Label? _rank;
    private Label? _hangUp;
    private Transform? _honourRow;
    private Label? _honour;
    private Transform? _bubble;
    private Transform? _bubbleArrow;
    private Label? _bubbleText;
    private Utils.Timer? _bubbleTimer;

    /// <summary>The label for the name.</summary>
    public Label? TextLabel { get; private set; }

    public string Text
    {
        get => TextLabel?.Text ?? "";
        set
        {
            _name = value;
            // A new name shows the label again, but not the name row, which SetNameLabelActive
            // switches.
            TextLabel.SetShown(true);
            TextLabel?.Text = value;
        }
    }

    public Color TextColor
    {
        get => TextLabel?.Color ?? Color.White;
        set => TextLabel?.Color = value;
    }

    public int FontSize
    {
        get => (int)(TextLabel?.FontSize ?? 0);
        set => TextLabel?.FontSize = value;
    }

    /// <summary>Width of the name. The plate sizes itself, so setting width or height does nothing.</summary>
    public int Width
    {
        get => (int)(TextLabel?.Rect.Rect.Width ?? 0);
        set { }
    }

    public int Height
    {
        get => 0;
        set { }
    }

    public string GuildNameTextLabel
    {
        get => _guild?.Text ?? "";
        set => WriteRow(_guild, value);
    }

    public string MateNameTextLabel
    {
        get => _mate?.Text ?? "";
        set => WriteRow(_mate, value);
    }

    public string RankTextLabel
    {
        get => _rank?.Text ?? "";
        set => WriteRow(_rank, value);
    }

    public string HangUpTextLabel
    {
        get => _hangUp?.Text ?? "";
        set => WriteRow(_hangUp, value);
    }

    /// <summary>An unknown id hides the row.</summary>
    public uint Honor
    {
        // WriteHonour both fills the label and tells whether the id is known, so it has to run
        // before the row is switched.
        set => _honourRow.SetShown(_honour.IsAlive() && _honour.WriteHonour(value));
    }

    public void SetNameLabelActive(bool active) => _nameRow.SetShown(active);

    /// <summary>Shows a text for some seconds, replacing the previous one; false if there is no bubble.</summary>
    public bool SetDialogBubbleText(string text, float time)
    {
        // The old timer must stop first: if a 5-second text is replaced after 4 seconds, it would
        // hide the new one a second later.
        _bubbleTimer?.Destroy();
        if (!_bubble.IsAlive() || !_bubbleText.IsAlive())
            return false;
        var limit = _bubbleText.GetComponent<LayoutMaxSize>();
        _bubbleText.Text = text;
        limit?.OriginalText = text;
        // OnLateUpdate skips a plate that has given way behind a name, so without this the bubble
        // would stay parked until the next decision.
        IsBehindName = false;
        _bubble.SetShown(true);
        _bubbleArrow.SetShown(true);
        limit?.ReCalculateText();
        // The timer takes milliseconds, so 3 seconds become 3000.
        _bubbleTimer = new Utils.Timer(time * 1000, false, time * 1000, HideDialogBubble);
        return true;
    }

    /// <summary>The timer's callback: hides the bubble when no time remains.</summary>
    public void HideDialogBubble(float remainTime)
    {
        if (remainTime > 0)
            return;
        _bubble.SetShown(false);
        _bubbleArrow.SetShown(false);
        _bubbleTimer?.Destroy();
    }

    /// <summary>
    /// An empty text hides the row but is still written, so the getter does not return the previous
    /// text.
    /// </summary>
    private static void WriteRow(Label? row, string text)
    {
        row.SetShown(text != "");
        row?.Text = text;
    }

    private void FindTexts()
    {
        _nameRow = Trans.FindPart("NameLabel");
        // SetNameLabelActive may have hidden the row for the visual's last user.
        _nameRow.SetShown(true);
        TextLabel = Trans.FindPart<Label>(nameof(TextLabel));
        TextLabel?.Text = _name;
        _usualFontSize = FontSize;
        _guild = FindHidden<Label>(nameof(GuildNameTextLabel));
        _mate = FindHidden<Label>(nameof(MateNameTextLabel));
        _rank = FindHidden<Label>(nameof(RankTextLabel));
        _hangUp = FindHidden<Label>(nameof(HangUpTextLabel));
        _honourRow = FindHidden<Transform>("HonorPanel");
        _honour = Trans.FindPart<Label>("HonorText");
        // The label stays shown, because Honor switches only the row.
        _honour.SetShown(true);
    }

    /// <summary>
    /// Nothing is hidden here, since OnDestroyed closes the bubble before the visual returns to the
    /// pool.
    /// </summary>
    private void FindBubble()
    {
        _bubble = Trans.FindPart("ChatMsgBg");
        _bubbleArrow = Trans.FindPart("ChatMsgArrow");
        _bubbleText = Trans.FindPart<Label>("ChatMsgText");
    }
}
