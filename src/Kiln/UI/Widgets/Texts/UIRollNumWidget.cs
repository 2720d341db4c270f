using Hearth;
using zr;
using zr.ui.wui;

/// <summary>Counts up a number on the label "NumLabelAdd"; "NumLabel" shows the player's battle power.</summary>
[ScriptVisible]
public class UIRollNumWidget : Behaviour
{
    /// <summary>Seconds that pass before the callback, usually counted from the last step.</summary>
    private const float StayTime = 0.1f;

    public delegate void Finish(SceneObject go, UIRollNumWidget wid);

    public Finish? mOnFinish;

    private Label? _power;
    private Label? _rolling;
    private float _rollTime = 0.5f;
    private float _unitsPerSecond;
    private float _waited;
    private bool _isRolling;
    private long _from;
    private long _units;
    private long _rolled;

    /// <summary>In seconds; takes effect at the next roll.</summary>
    public float RollTime { set => _rollTime = value; }

    public float TimeScale { get; set; } = 1;

    /// <summary>Always counts upwards, by the difference between the two numbers.</summary>
    public void Show(long num, long newNum, float timeScale)
    {
        (_from, _units, _rolled) = (num, Math.Abs(newNum - num), 0);
        (TimeScale, _isRolling, _unitsPerSecond) = (timeScale, true, _units / _rollTime);
        (_power ??= FindLabel("NumLabel"))?.Text = $"{LocalPlayerManager.Instance.LocalActorAttribute.BattlePower}";
        SetLabelText();
    }

    public void SetNewNum(long newNum) => Show(_from + _rolled, newNum, TimeScale);

    public void Stop() => _isRolling = false;

    public void SetLabelText() => (_rolling ??= FindLabel("NumLabelAdd"))?.Text = $"{_from + _rolled}";

    protected override void OnUpdate()
    {
        if (!_isRolling)
            return;
        var seconds = Application.Clock.Delta * TimeScale;
        if (_rolled < _units)
            Roll((long)Math.Max(seconds * _unitsPerSecond, 1));
        if (_rolled == _units && _waited >= StayTime)
        {
            (_waited, _isRolling) = (0, false);
            mOnFinish?.Invoke(SceneObject, this);
        }
        _waited += seconds;
    }

    private void Roll(long step)
    {
        if (step > _units - _rolled)
            (step, _waited) = (_units - _rolled, 0);
        _rolled += step;
        SetLabelText();
    }

    private Label? FindLabel(string name) => UIHelper.FindChild(SceneObject, name)?.GetComponent<Label>();
}
