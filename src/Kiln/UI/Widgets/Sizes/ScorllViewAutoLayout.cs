using Hearth;

/// <summary>Lets the ground of a list grow with its content up to a size; from then on the content scrolls.</summary>
[ScriptVisible]
public class ScorllViewAutoLayout : Behaviour
{
    /// <summary>0 switches it off.</summary>
    [Stored] public float MaxSize;
    [Stored] public ContentSizeFitter? BackGroundContentFitter;
    [Stored] public ContentSizeFitter? ContentFitter;

    /// <summary>The limit is a height; otherwise a width.</summary>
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
