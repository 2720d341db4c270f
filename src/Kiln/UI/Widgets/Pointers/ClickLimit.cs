using Hearth;
using Timer = Utils.Timer;

namespace zr.ui;

/// <summary>Knows whether its object was pressed just now.</summary>
[ScriptVisible]
public class ClickLimit : Behaviour, IPointerDownHandler
{
    private const float Milliseconds = 1000;

    /// <summary>How long "just now" lasts, in seconds.</summary>
    [Stored] public float TimeLimit = 0.2f;

    private Timer? _timer;

    public bool IsClick { get; set; }

    public void OnPointerDown(PointerEvent pointer)
    {
        IsClick = true;
        _timer?.Destroy();
        var time = TimeLimit * Milliseconds;
        _timer = new Timer(time, false, time, remaining => IsClick &= remaining > 0);
    }

    protected override void OnDestroyed() => _timer?.Destroy();
}
