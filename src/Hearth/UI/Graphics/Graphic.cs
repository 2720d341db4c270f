namespace Hearth;

/// <summary>How a canvas aligns a graphic with the screen's pixels, so that it looks sharp.</summary>
internal enum PixelFit
{
    None,

    /// <summary>Moves the graphic as a whole, as letters need.</summary>
    Whole,

    /// <summary>Moves the edges of upright quads.</summary>
    Edges,
}

/// <summary>Base of everything that a canvas draws.</summary>
public abstract class Graphic : UiBehaviour, ICanvasElement
{
    private readonly UiMesh _mesh = new();
    private Color _color = Color.White;
    private Material? _material;
    private bool _raycastTarget = true;
    private bool _meshIsOld = true;
    private bool _isWaiting;
    private bool _isFilling;
    private Color _stateTint = Color.White;

    /// <summary>Raised at once by the change that made the mesh outdated.</summary>
    public event Action? MeshDirtied;

    [Stored]
    public virtual Color Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            _color = value;
            MarkMeshDirty();
        }
    }

    /// <summary>The material; null sets the default one, which is then returned.</summary>
    [Stored]
    public virtual Material Material
    {
        get => _material.IsAlive() ? _material : Application.Rendering.InterfaceMaterial;
        set
        {
            if (_material == value)
                return;
            _material = value == Application.Rendering.InterfaceMaterial ? null : value;
            MarkMaterialDirty();
        }
    }

    /// <summary>Whether the pointer can hit the graphic.</summary>
    [Stored]
    public bool RaycastTarget
    {
        get => _raycastTarget;
        set
        {
            if (_raycastTarget == value)
                return;
            _raycastTarget = value;
            if (IsRunning)
                Canvas?.Surface.MarkTargets();
        }
    }

    /// <summary>The texture of the mesh; null = plain white.</summary>
    public virtual Texture? MainTexture => null;

    public Canvas? Canvas => Rect.Canvas;

    /// <summary>The rectangle that meshes fill; the canvas moves the edges of pictures to whole pixels.</summary>
    public Rect PixelAdjustedRect => Rect.Rect;

    /// <summary>Size of a screen pixel in canvas units.</summary>
    protected float PixelSize => 1 / (Canvas?.ScaleFactor ?? 1);

    /// <summary>The mesh in the object's own coordinates, up to date.</summary>
    internal UiMesh Mesh
    {
        get
        {
            if (_meshIsOld)
                RebuildNow();
            return _mesh;
        }
    }

    /// <summary>Tint by which a control multiplies the colour, without changing it.</summary>
    internal Color StateTint
    {
        get => _stateTint;
        set
        {
            if (_stateTint == value)
                return;
            _stateTint = value;
            MarkMaterialDirty();
        }
    }

    internal virtual PixelFit PixelFit => PixelFit.None;

    /// <summary>Called when the canvas has copied the mesh, with the object's scale within the canvas.</summary>
    internal virtual void OnDrawn(float scale)
    {
    }

    public void MarkMeshDirty()
    {
        _meshIsOld = true;
        if (MeshDirtied is not null)
            Guard.Run(MeshDirtied);
        WaitForRebuild();
    }

    public void MarkMaterialDirty()
    {
        if (IsRunning)
            Canvas?.Surface.MarkMesh();
    }

    /// <summary>Marks mesh, material and layout as outdated.</summary>
    public virtual void MarkAllDirty()
    {
        MarkMeshDirty();
        MarkMaterialDirty();
        MarkLayoutDirty();
    }

    /// <summary>Fills the mesh at once instead of in this frame's interface step.</summary>
    public void RebuildNow()
    {
        if (_isFilling)
            return;
        _isFilling = true;
        try
        {
            _mesh.Clear();
            FillMesh(_mesh);
            ApplyEffects();
        }
        catch (Exception failure)
        {
            _mesh.Clear();
            Log.Exception(failure);
        }
        finally
        {
            _mesh.Finish();
            // Changes made during the fill are already in the mesh.
            _isFilling = false;
            _meshIsOld = false;
        }
        Canvas?.Surface.MarkMesh();
    }

    /// <summary>Fills the mesh in the object's own coordinates; by default with a rectangle in the graphic's colour.</summary>
    protected virtual void FillMesh(UiMesh mesh) => mesh.AddQuad(PixelAdjustedRect, Color, new Rect(0, 0, 1, 1));

    protected void MarkLayoutDirty()
    {
        if (IsRunning)
            Application.UI.Layouts.Mark(Rect);
    }

    protected internal override void OnEnabled()
    {
        Canvas?.Surface.MarkTree();
        WaitForRebuild();
        MarkLayoutDirty();
    }

    protected internal override void OnDisabled()
    {
        Canvas?.Surface.MarkTree();
        Application.UI.Layouts.Mark(Rect);
    }

    internal void RebuildInTurn()
    {
        _isWaiting = false;
        if (_meshIsOld && IsRunning)
            RebuildNow();
    }

    private void WaitForRebuild()
    {
        if (_isWaiting || _isFilling || !_meshIsOld || !IsRunning)
            return;
        _isWaiting = true;
        Application.UI.Add(this);
    }

    private void ApplyEffects()
    {
        var components = SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is MeshEffect { IsUsable: true } effect)
                effect.Modify(_mesh);
    }
}
