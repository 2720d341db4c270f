/*
 * Steps a raw image through a sprite sheet by moving its UvRect. Enabling the object calls
 * StartAnim; OnUpdate then adds up the clock's time and hands StartFrame to InitFrame whenever
 * FrameInterval has passed. Playback ends by EndAnim, by disabling, or after the last frame if
 * IsLoop is false. Disabling also rewinds StartFrame, whereas EndAnim leaves it for the next
 * StartAnim to go on from.
 */
using Hearth;

/// <summary>Plays the frames of a sheet on a raw image, row by row from the sheet's upper left.</summary>
[ScriptVisible]
public class WUIFrameAnimation : Behaviour
{
    [Stored] public uint FrameCount;

    /// <summary>Fractions of the sheet, measured from its lower left.</summary>
    [Stored] public float OneFrameWidth;
    [Stored] public float OneFrameHeight;
    [Stored] public float RectXSpace;
    [Stored] public float RectYSpace;
    [Stored] public float RectXOffset;
    [Stored] public float RectYOffset;

    /// <summary>Frames per row.</summary>
    [Stored] public uint ColNum;

    /// <summary>In seconds.</summary>
    [Stored] public float FrameInterval;
    [Stored] public bool IsLoop;

    /// <summary>The next frame to show.</summary>
    [Stored] public uint StartFrame;

    private RawImage? _image;
    private bool _isPlaying;
    private float _sinceFrame;

    public void StartAnim()
    {
        _isPlaying = true;
        // A full interval is credited, so that the next update shows StartFrame without waiting.
        _sinceFrame = FrameInterval;
        InitFrame(0);
    }

    public void EndAnim() => _isPlaying = false;

    public void InitFrame(uint frame)
    {
        if (ColNum == 0 || !_image.IsAlive())
            return;
        // Rounds up: 10 frames in 4 columns give (10 + 3) / 4 = 3 rows. Frame 5 is then in column
        // 1 and in row 3 - 1 - 1 = 1 from below.
        var rows = (FrameCount + ColNum - 1) / ColNum;
        var rowFromBelow = (float)rows - frame / ColNum - 1;
        _image.UvRect = new Rect(
            RectXSpace * (frame % ColNum) + RectXOffset, RectYOffset + RectYSpace * rowFromBelow, OneFrameWidth, OneFrameHeight);
    }

    protected override void OnCreated() => _image = GetComponent<RawImage>();

    protected override void OnEnabled() => StartAnim();

    protected override void OnDisabled()
    {
        _isPlaying = false;
        StartFrame = 0;
    }

    protected override void OnUpdate()
    {
        if (!_isPlaying)
            return;
        _sinceFrame += Application.Clock.Delta;
        if (_sinceFrame < FrameInterval)
            return;
        _sinceFrame = 0;
        if (StartFrame >= FrameCount)
            StartFrame = 0;
        InitFrame(StartFrame++);
        if (!IsLoop && StartFrame >= FrameCount)
            _isPlaying = false;
    }
}
