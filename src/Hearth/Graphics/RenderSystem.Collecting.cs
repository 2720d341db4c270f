using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Collects what the cameras see, in one draw list for each.</summary>
public sealed partial class RenderSystem
{
    private readonly List<Camera> _seeing = [];
    private readonly List<DrawList> _lists = [];
    private readonly DrawList _onRequest = new();
    private readonly List<InstancedDraw> _instanced = [];
    private long _instancedInFrame;
    private int _listCount;

    /// <summary>Number of cameras that wait while others render for them.</summary>
    private int _waitingCameras;

    private static readonly Comparison<Camera> _byDepth = (a, b) =>
        a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.InstanceId.CompareTo(b.InstanceId);

    /// <summary>Raised before each camera collects what it sees. Listeners may render other cameras.</summary>
    public event Action<Camera>? BeforeCulling;

    /// <summary>Builds draw lists even for a device that does not draw.</summary>
    internal bool PreparesLists { get; set; }

    /// <summary>The number of frames collected so far.</summary>
    public int FrameNumber { get; private set; }

    /// <summary>The draw lists of the last frame, in drawing order.</summary>
    internal ReadOnlySpan<DrawList> Lists => CollectionsMarshal.AsSpan(_lists)[.._listCount];

    /// <summary>Draws instances in this frame, in every camera that sees their layer.
    /// Their lists are not copied but read when drawing.</summary>
    public void DrawInstanced(in InstancedDraw draw) => InstancedOfFrame().Add(draw);

    /// <summary>Builds the draw lists of all cameras and sends the visibility callbacks, even without a screen.</summary>
    internal void Collect()
    {
        FrameNumber++;
        _listCount = 0;
        _renderers.Measure();
        _seeing.Clear();
        _seeing.AddRange(_cameras);
        CollectionsMarshal.AsSpan(_seeing).Sort(_byDepth);
        foreach (var camera in _seeing)
        {
            if (camera.Target is not { Destroyed: true })
                Collect(camera, NextList(), countsAsSeen: true);
        }
        TellVisibility();
    }

    /// <summary>Draws one picture at once. It does not change which renderers count as visible.</summary>
    internal void RenderNow(Camera camera)
    {
        if (_waitingCameras == 0)
            _renderers.Measure();
        Collect(camera, _onRequest, countsAsSeen: false);
        if (Draws)
            Device.Draw(_onRequest);
    }

    /// <summary>Whether the draw lists are used.</summary>
    internal bool Draws => PreparesLists || Device is not NullGraphicsDevice;

    private DrawList NextList()
    {
        if (_listCount == _lists.Count)
            _lists.Add(new DrawList());
        return _lists[_listCount++];
    }

    private void Collect(Camera camera, DrawList list, bool countsAsSeen)
    {
        _waitingCameras++;
        if (BeforeCulling is { } listeners)
            Guard.Run(static (listeners, camera) => listeners(camera), listeners, camera);
        Guard.Run(static (system, camera) => system.TellBeforeDrawn(camera), this, camera);
        _waitingCameras--;
        var view = ViewOf(camera, list.LightsOfLayer);
        AddShadow(camera, list, ref view);
        AddGlobals(camera, list, ref view);
        list.Begin(camera, view);
        if (Draws)
            AddCanvases(camera, list);
        if ((camera.CullingMask & _renderers.UsedLayers) != 0)
            AddRenderers(new CameraCulling(camera), list, countsAsSeen);
        if (Draws)
            AddWithoutRenderers(camera, list);
        list.Finish();
    }

    private void AddRenderers(in CameraCulling culling, DrawList list, bool countsAsSeen)
    {
        var draws = Draws;
        Animator? posed = null;
        for (var i = 0; i < _renderers.Count; i++)
        {
            ref var entry = ref _renderers[i];
            if (!culling.Includes(entry.Bounds, entry.LayerBit))
                continue;
            entry.IsSeen |= countsAsSeen;
            if (entry.Animator != posed)
            {
                posed = entry.Animator;
                posed?.PoseForCamera(FrameNumber);
            }
            if (draws && entry.Renderer.IsRunning)
                entry.Renderer.AddTo(list);
        }
    }

    private void AddWithoutRenderers(Camera camera, DrawList list)
    {
        foreach (ref readonly var draw in CollectionsMarshal.AsSpan(InstancedOfFrame()))
        {
            if ((camera.CullingMask & Layers.MaskOf(draw.Layer)) != 0)
                list.AddInstanced(draw);
        }
        foreach (var effect in camera.Effects)
            list.AddEffect(effect);
    }

    private List<InstancedDraw> InstancedOfFrame()
    {
        if (_instancedInFrame != Application.Clock.FrameCount)
            _instanced.Clear();
        _instancedInFrame = Application.Clock.FrameCount;
        return _instanced;
    }
}
