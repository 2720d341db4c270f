using Hearth;

/// <summary>Keeps its object's text from growing wider than a limit.</summary>
[ScriptVisible]
public class MaxLayoutElement : Behaviour
{
    /// <summary>0 disables the component.</summary>
    [Stored] public float MaxWidth;

    /// <summary>Call it after the text has changed.</summary>
    public void SetMaxWidth()
    {
        if (MaxWidth == 0 || GetComponent<LayoutElement>() is not { } element || GetComponent<Label>() is not { } text)
            return;
        element.Enabled = text.PreferredWidth > MaxWidth;
        if (element.Enabled)
            element.PreferredWidth = MaxWidth;
    }
}
