using Hearth;

/// <summary>Shows a label in the player's language; without a key, the label's own text is the key.</summary>
[ScriptVisible]
public class GameLocalize : Behaviour
{
    [Stored] public string key = "";

    public string? value
    {
        set
        {
            if (!string.IsNullOrEmpty(value) && GetComponent<Label>() is { } label)
                label.Text = value;
        }
    }

    public void OnLocalize()
    {
        if (string.IsNullOrEmpty(key) && GetComponent<Label>() is { } label)
            key = label.Text;
        if (!string.IsNullOrEmpty(key))
            value = zr.DBGameLocalize.GetText(key);
    }

    protected override void OnCreated() => OnLocalize();
}
