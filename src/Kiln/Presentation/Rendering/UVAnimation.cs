using System.Numerics;
using Hearth;
using zr;

/// <summary>Plays a sheet of pictures on the renderer beside it, row by row from the top.</summary>
public class UVAnimation : Behaviour, IReused
{
    /// <summary>The count restarts after this many frames, before the time loses precision.</summary>
    private const int MostFrames = 99999;

    [Stored] public int TileX = 24;
    [Stored] public int TileY = 1;
    [Stored] public float FramesPerSecond = 10;
    [Stored] public bool Loop;

    /// <summary>Set to false after the last frame, unless the animation loops.</summary>
    [Stored] public bool Play = true;

    [Stored] public bool HideWhenStopPlaying;

    /// <summary>Seconds before the animation appears.</summary>
    [Stored] public float DelayTime;

    private Renderer? _renderer;
    private bool _playsAtStart;
    private float? _startTime;
    private float? _firstFrameTime;

    public void before_recycle()
    {
        if (_startTime != null)
            Play = _playsAtStart;
        _startTime = _firstFrameTime = null;
    }

    /// <summary>Hides the renderer, which would show the whole sheet until the first update.</summary>
    protected override void OnEnabled()
    {
        if (_startTime == null)
            GetComponent<Renderer>()?.Enabled = false;
    }

    protected override void OnUpdate()
    {
        var now = Application.Clock.Time;
        if (_startTime == null)
            (_startTime, _playsAtStart, _renderer) = (now, Play, GetComponent<Renderer>());
        if (!_renderer.IsAlive())
            return;
        if (now - _startTime < DelayTime)
        {
            _renderer.Enabled = false;
            return;
        }

        if (_firstFrameTime == null)
            (_firstFrameTime, _renderer.Enabled) = (now, true);
        var frame = (int)((now - _firstFrameTime.Value) * FramesPerSecond);
        if (frame > MostFrames)
            _firstFrameTime = now;
        if (Play)
            Show(_renderer, frame % (TileX * TileY));
    }

    private void Show(Renderer renderer, int tile)
    {
        var size = new Vector2(1f / TileX, 1f / TileY);
        renderer.Material?.SetTextureOffset("_MainTex", new Vector2(size.X * (tile % TileX), 1 - size.Y * (tile / TileX + 1)));
        renderer.Material?.SetTextureScale("_MainTex", size);
        if (Loop || tile < TileX * TileY - 1)
            return;

        Play = false;
        if (HideWhenStopPlaying)
            renderer.Enabled = false;
    }
}
