/*
 * Translates the list once on creation, then steps through it on a timer and returns to the first
 * entry after the last. Without a label it logs a warning and disables itself.
 */
using Hearth;

/// <summary>Shows translated texts on its label, one after another.</summary>
[ScriptVisible]
public class MultiTextShow : Behaviour
{
    [Stored] public List<string> Texts = [];

    /// <summary>Seconds per text.</summary>
    [Stored] public float Interval;

    private List<string> _translated = [];
    private Label? _label;
    private float _elapsed;
    private int _index;

    public void UpdateText()
    {
        // With an empty list the label keeps its own text.
        if (_index < _translated.Count)
            _label?.Text = _translated[_index];
    }

    protected override void OnCreated() => _translated = Texts.ConvertAll(zr.TextHelper.GetTranslateText);

    protected override void OnStart()
    {
        _label = GetComponent<Label>();
        UpdateText();
        if (_label is not null)
            return;
        GameDebug.LogWarning($"{nameof(MultiTextShow)} requires {nameof(Label)} on a parent object in order to work");
        Enabled = false;
    }

    protected override void OnUpdate()
    {
        _elapsed += Application.Clock.Delta;
        if (_elapsed < Interval)
            return;
        // Time beyond Interval is dropped, not carried over to the next text.
        _elapsed = 0;
        _index = _index + 1 < _translated.Count ? _index + 1 : 0;
        UpdateText();
    }
}
