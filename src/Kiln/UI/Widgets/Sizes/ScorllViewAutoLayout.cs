using Hearth;

/// <summary>Lets a list's background grow with its content up to a limit; beyond that, the content scrolls.</summary>
[ScriptVisible]
public class ScorllViewAutoLayout : Behaviour
{
    /// <summary>0 disables the component.</summary>
    [Stored] public float MaxSize;
    [Stored] public ContentSizeFitter? BackGroundContentFitter;
    [Stored] public ContentSizeFitter? ContentFitter;

    /// <summary>Whether the limit is a height; otherwise it is a width.</summary>
    [Stored] public bool VerticalFit = true;

    private bool _isFull;

    private RectTransform? Ground =>
        MaxSize != 0 && ContentFitter.IsAlive() && BackGroundContentFitter.IsAlive() ? BackGroundContentFitter.Transform.Rect : null;

    protected override void OnCreated()
    {
        if (Ground is null)
            return;
        BackGroundContentFitter!.Enabled = true;
        ContentFitter!.Enabled = false;
    }

    protected override void OnEnabled() => FitAgain();

    protected override void OnDisabled() => FitAgain();

    protected override void OnUpdate()
    {
        var axis = VerticalFit ? 1 : 0;
        if (_isFull || Ground is not { } ground || ground.SizeDelta[axis] <= MaxSize)
            return;
        BackGroundContentFitter!.Enabled = false;
        var size = ground.SizeDelta;
        size[axis] = MaxSize;
        ground.SizeDelta = size;
        ContentFitter!.Enabled = true;
        _isFull = true;
    }

    private void FitAgain()
    {
        if (Ground is null)
            return;
        BackGroundContentFitter!.Enabled = false;
        BackGroundContentFitter.Enabled = true;
        ContentFitter!.Enabled = false;
        _isFull = false;
    }
}
