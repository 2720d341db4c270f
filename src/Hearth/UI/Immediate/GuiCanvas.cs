namespace Hearth;

/// <summary>The objects that show what <see cref="Gui"/> was asked for, before a camera of their own that draws last.</summary>
internal sealed class GuiCanvas
{
    private const float LastDepth = 1000;

    public GuiCanvas()
    {
        var root = new SceneObject("Gui") { KeptAcrossScenes = true };
        var camera = new SceneObject("Camera", root.Transform).AddComponent<Camera>();
        (camera.Orthographic, camera.Clear, camera.Depth) = (true, CameraClear.DepthOnly, LastDepth);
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

    /// <summary>The widgets of one kind. The first call of every frame gets the first one, so a steady picture changes nothing.</summary>
    internal sealed class Shelf(Transform canvas, string name, Func<Transform, GuiWidget> make)
    {
        private readonly Transform _parent = GuiWidget.Filling(name, canvas).Transform;
        private readonly List<GuiWidget> _widgets = [];
        private int _used;

        public GuiWidget Next()
        {
            if (_used == _widgets.Count)
                _widgets.Add(make(_parent));
            return _widgets[_used++];
        }

        public void EndFrame()
        {
            for (var i = _used; i < _widgets.Count; i++)
                _widgets[i].Hide();
            _used = 0;
        }
    }
}
