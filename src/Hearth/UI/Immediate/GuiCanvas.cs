/*
 * Builds one object tree, kept across scenes, with an orthographic camera and a canvas on which
 * four shelves pool the widgets by kind. During a frame the caller takes widgets from the shelves
 * with Next. EndFrame then hides the ones not taken and rewinds the shelves, so it must run after
 * the last widget of the frame.
 */
namespace Hearth;

/// <summary>The objects that <see cref="Gui"/> shows, with their own camera, which draws last.</summary>
internal sealed class GuiCanvas
{
    private const float LastDepth = 1000;

    public GuiCanvas()
    {
        var root = new SceneObject("Gui") { KeptAcrossScenes = true };
        var camera = new SceneObject("Camera", root.Transform).AddComponent<Camera>();
        (camera.Orthographic, camera.Clear, camera.Depth) = (true, CameraClear.DepthOnly, LastDepth);
        // The camera draws this layer alone, so objects below the canvas must carry it, as
        // GuiWidget.Filling ensures.
        camera.CullingMask = Layers.MaskOf(Layers.Gui);

        var canvas = new SceneObject("Canvas", root.Transform) { Layer = Layers.Gui };
        canvas.AddComponent<Canvas>().Camera = camera;
        canvas.AddComponent<GraphicRaycaster>();
        Boxes = new Shelf(canvas.Transform, "Boxes", GuiWidget.Box);
        Labels = new Shelf(canvas.Transform, "Labels", GuiWidget.Label);
        Buttons = new Shelf(canvas.Transform, "Buttons", GuiWidget.Button);
        Fields = new Shelf(canvas.Transform, "Fields", GuiWidget.Field);
    }

    public Shelf Boxes { get; }

    public Shelf Labels { get; }

    public Shelf Buttons { get; }

    public Shelf Fields { get; }

    public void EndFrame()
    {
        Boxes.EndFrame();
        Labels.EndFrame();
        Buttons.EndFrame();
        Fields.EndFrame();
    }

    /// <summary>The widgets of one kind. Each frame reuses them in the same order, so that a steady picture changes nothing.</summary>
    internal sealed class Shelf(Transform canvas, string name, Func<Transform, GuiWidget> make)
    {
        private readonly Transform _parent = GuiWidget.Filling(name, canvas).Transform;
        private readonly List<GuiWidget> _widgets = [];
        /// <summary>
        /// Count of widgets taken in this frame, and so the index of the next one.
        /// </summary>
        private int _used;

        public GuiWidget Next()
        {
            if (_used == _widgets.Count)
                _widgets.Add(make(_parent));
            return _widgets[_used++];
        }

        public void EndFrame()
        {
            // With five widgets made and three taken, 3 and 4 are hidden but stay in the list for
            // later frames.
            for (var i = _used; i < _widgets.Count; i++)
                _widgets[i].Hide();
            _used = 0;
        }
    }
}
