/*
 * Sizes this object's rectangle each frame to the text's width and preferred height plus a margin,
 * and moves it to the text's position, so that a changed text is followed without a further call.
 */
using System.Numerics;
using Hearth;

/// <summary>Keeps a background around a text, and hides it while the text is empty.</summary>
[ScriptVisible]
public class FitTextSize : Behaviour
{
    private const float Margin = 10;

    [Stored] public Label? m_Text;
    [Stored] public SceneObject? m_ImageObject;
    [Stored] public Vector2 mCenter = new(0.5f);

    private RectTransform? _rect;
    private RectTransform? _textRect;

    public void Init()
    {
        _rect ??= Transform.Rect;
        _textRect ??= m_Text?.Transform.Rect;
    }

    public void OnFit()
    {
        if (!m_Text.IsAlive() || !m_ImageObject.IsAlive())
            return;

        // OnFit is public and can run before OnCreated, or before m_Text was set, so missing
        // rectangles are looked up again here.
        Init();
        var hasText = !string.IsNullOrEmpty(m_Text.Text);
        m_ImageObject.SetActive(hasText);
        if (!hasText || _rect is null || _textRect is null)
            return;
        _rect.AnchorMin = _rect.AnchorMax = mCenter;
        _rect.AnchoredPosition = _textRect.AnchoredPosition;
        // The margin is the total for both sides: a text 100 wide and 20 high gives 110 by 30.
        _rect.SizeDelta = new Vector2(_textRect.Rect.Width + Margin, m_Text.PreferredHeight + Margin);
    }

    protected override void OnCreated() => Init();

    protected override void OnStart() => OnFit();

    protected override void OnUpdate() => OnFit();
}
