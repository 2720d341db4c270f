using Hearth;

/// <summary>One line of the floating tips. Its clip tells by events when the next may come and when it is over.</summary>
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

    /// <summary>What it shows now; empty while it is free.</summary>
    public string Message { get; private set; } = "";

    /// <summary>Finds its parts.</summary>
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
    /// <param name="minWidth">Least width of the line.</param>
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

    /// <summary>Makes the line free.</summary>
    public void OnFinish()
    {
        Hide();
        onFinish?.Invoke(this, SceneObject);
        IsPlayEnd = true;
    }

    /// <summary>Takes the line away and tells nobody.</summary>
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
