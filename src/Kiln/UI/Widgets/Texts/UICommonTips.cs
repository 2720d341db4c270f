using Hearth;

/// <summary>A line of the floating tips. Its animation clip raises events when the next line may come and when this one is over.</summary>
[ScriptVisible]
public class UICommonTips : Behaviour
{
    /// <summary>Added to the width of the text.</summary>
    private const int Margin = 20;

    public delegate void OnTipsNotification(UICommonTips tips, SceneObject go);

    public OnTipsNotification? onNext;
    public OnTipsNotification? onFinish;
    public OnTipsNotification? onDestroy;

    private LinearLayoutGroup? _layout;

    public EmojiText? mLabel { get; set; }

    public ClipAnimation? TipsAnimation { get; private set; }

    public bool IsPlayEnd { get; set; }

    /// <summary>The current message; empty while the line is free.</summary>
    public string Message { get; private set; } = "";

    /// <summary>Finds the parts of the line.</summary>
    public void Check()
    {
        if (!mLabel.IsAlive())
        {
            mLabel = SceneObject.GetComponentInChildren<EmojiText>(includeInactive: true);
            if (mLabel is not null)
                mLabel.Text = "";
        }
        _layout ??= GetComponent<HorizontalLayoutGroup>();
        TipsAnimation ??= GetComponent<ClipAnimation>();
        IsPlayEnd = true;
    }

    /// <param name="tx">The message.</param>
    /// <param name="minWidth">Minimum width of the space for the text.</param>
    public void ShowAnimation(string tx, int minWidth)
    {
        Check();
        SceneObject.SetActive(true);
        Transform.Parent?.SceneObject.SetActive(true);
        TipsAnimation?.Play();
        IsPlayEnd = false;
        Show(tx);
        if (!_layout.IsAlive() || !mLabel.IsAlive())
            return;
        var room = (Math.Max(minWidth, (int)mLabel.PreferredWidth) + Margin) / 2;
        _layout.Padding = _layout.Padding with { Left = room, Right = room };
    }

    public void OnNext() => onNext?.Invoke(this, SceneObject);

    /// <summary>Frees the line, and reports that it is over.</summary>
    public void OnFinish()
    {
        Hide();
        onFinish?.Invoke(this, SceneObject);
        IsPlayEnd = true;
    }

    /// <summary>Hides the line without a callback.</summary>
    public void Hide()
    {
        SceneObjectHelper.SetActive(SceneObject, false);
        SceneObjectHelper.SetActive(Transform.Parent?.SceneObject, false);
        Show("");
    }

    protected override void OnCreated() => Check();

    protected override void OnDestroyed()
    {
        Show("");
        onDestroy?.Invoke(this, SceneObject);
    }

    private void Show(string text)
    {
        Message = text;
        if (mLabel.IsAlive())
            mLabel.Text = text;
    }
}
