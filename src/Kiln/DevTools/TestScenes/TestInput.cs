using Hearth;

/// <summary>Lists the fingers on the screen.</summary>
public class TestInput : Behaviour
{
    [Stored] public Label? m_Text;

    protected override void OnUpdate() =>
        m_Text?.Text = string.Concat(Application.Input.Touches.Select((touch, i) => $"Finger{i}: {touch.FingerId}\n"));
}
