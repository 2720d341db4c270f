using Hearth;

/// <summary>Shows the constant text of a key on its object's label.</summary>
[ScriptVisible]
public class ConstText : Behaviour
{
    [Stored] public string m_TextKey = "";

    public object? ConstTextTable;

    private Label? _label;

    public string textKey
    {
        get => m_TextKey;
        set => UpdateTextContent(value, force: false);
    }

    public string GetConstText() => GetConstTextFromBb(m_TextKey);

    public void UpdateTextContent(string key, bool force)
    {
        if (key == m_TextKey && !force)
            return;

        m_TextKey = key;
        _label ??= GetComponent<Label>();
        if (_label != null)
            _label.Text = GetConstTextFromBb(key);
    }

    /// <summary>Empty while no tables are loaded.</summary>
    public string GetConstTextFromBb(string key) =>
        key.Length == 0 ? "" : AssemblyBridge.Instance.ComponentEmployer?.GetConstText(key) ?? "";

    /// <summary>Always empty, since texts no longer come from CSV files. Kept for older scripts.</summary>
    public string GetConstTextFromCSV(string key)
    {
        if (key.Length > 0)
            ConstTextTable = null;
        return "";
    }

    /// <summary>Always null, since texts no longer come from CSV files. Kept for older scripts.</summary>
    public object? GetTableFromCSV(string path) => null;

    protected override void OnEnabled() => UpdateTextContent(m_TextKey, force: true);
}
