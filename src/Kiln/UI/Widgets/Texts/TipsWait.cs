using Hearth;

/// <summary>Adds a growing row of dots after a text while the player waits.</summary>
[ScriptVisible]
public class TipsWait : Behaviour
{
    [Stored] public int MaxPointNum = 8;

    /// <summary>Seconds per dot.</summary>
    [Stored] public float DeltaTime = 0.5f;

    /// <summary>The text before the dots, which are visible only together with it.</summary>
    [Stored] public SceneObject? AppendText;

    private Label? _label;
    private int _count = 1;
    private float _lastStep;

    private bool IsWaiting => AppendText.IsAlive() && AppendText.ActiveInHierarchy;

    protected override void OnCreated()
    {
        _label = GetComponent<Label>();
        _lastStep = Application.Clock.Time;
        Show();
    }

    protected override void OnUpdate()
    {
        if (!IsWaiting)
        {
            Show();
            return;
        }
        if (Application.Clock.Time - _lastStep <= DeltaTime)
            return;
        _lastStep = Application.Clock.Time;
        _count = _count < MaxPointNum ? _count + 1 : 1;
        Show();
    }

    private void Show()
    {
        if (_label.IsAlive())
            _label.Text = IsWaiting ? new string('.', _count) : "";
    }
}
