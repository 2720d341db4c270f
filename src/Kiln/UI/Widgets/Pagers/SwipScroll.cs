using System.Numerics;
using Hearth;

/// <summary>Snaps a scroll bar to evenly spaced positions and enlarges the chosen child. Children are named by their index.</summary>
[ScriptVisible]
public class SwipScroll : Behaviour
{
    private const float SmallScale = 0.8f;

    // Shares of the distance that the bar, the chosen child and the others cover per frame.
    [Stored] public float Move = 0.3f;
    [Stored] public float SpeedBig = 0.5f;
    [Stored] public float SpeedSmall = 0.5f;

    [Stored] public SceneObject? Scrollbar;
    public Func<int, bool>? SelectBackFun;
    public int SelectIndex;

    private Scrollbar? _bar;
    private int _stops;
    private float _position;
    private int _count = -1;

    public int dataCount
    {
        get => _count;
        set
        {
            if (value <= 0)
                return;
            _count = value;
            InitScroll();
        }
    }

    public void InitScroll()
    {
        _bar ??= Scrollbar?.GetComponent<Scrollbar>();
        if (_count >= 2)
            _stops = _count;
    }

    /// <summary>Jumps to index / count; over the next frames the bar moves to the nearest snap position.</summary>
    public void ChangePos(int index)
    {
        _position = (float)index / _count;
        _bar?.Value = _position;
    }

    protected override void OnLateUpdate()
    {
        if (_stops == 0 || _bar is null)
            return;

        var held = Application.Input.PointerIsHeld;
        if (held)
            _position = _bar.Value;
        var step = 1f / (_stops - 1);
        var chosen = (int)MathF.Round(_position / step);
        if (chosen < 0 || chosen >= _stops || MathF.Abs(_position - chosen * step) >= step / 2)
            return;

        if (!held)
            _bar.Value = ScrollViewTools.Ease(_bar.Value, chosen * step, Move);
        if (SelectBackFun is not null && chosen != SelectIndex)
        {
            SelectIndex = chosen;
            SelectBackFun(chosen);
        }

        for (var i = 0; i < _stops; i++)
            ScaleTowards(Transform.Find(CellNames.Of(i)), i == chosen ? 1 : SmallScale, i == chosen ? SpeedBig : SpeedSmall);
    }

    private static void ScaleTowards(Transform? item, float scale, float share) => item?.LocalScale =
        new Vector3(ScrollViewTools.Ease(item.LocalScale.X, scale, share), ScrollViewTools.Ease(item.LocalScale.Y, scale, share), 0);
}
