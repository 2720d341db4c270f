using Hearth;

/// <summary>Pads a voice message depending on whether it has a text.</summary>
[ScriptVisible]
public class ChatVoiceLayoutAdapt : Behaviour
{
    [Stored] public Label? contentText;
    [Stored] public Padding emptyTextPadding;
    [Stored] public Padding normalTextPadding;

    public void SetLayoutPadding()
    {
        if (contentText.IsAlive() && GetComponent<VerticalLayoutGroup>() is { } group)
            group.Padding = string.IsNullOrEmpty(contentText.Text) ? emptyTextPadding : normalTextPadding;
    }
}
