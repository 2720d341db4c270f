using System.Runtime.InteropServices;
using Hearth;

/// <summary>Draws a scene's painted grass without scene objects. Placed on the object tagged "Terrain".</summary>
public class GrassPainter : Behaviour
{
    private static readonly int _topColor = ShaderProperty.Id("_TopColor_DIY");
    private static readonly int _bottomColor = ShaderProperty.Id("_BottomColor_DIY");

    [Stored] public GrassData? grassData;
    [Stored] public Mesh? mesh;
    [Stored] public Material? mat;

    /// <summary>Whether the device can draw the grass; set before the first frame, whatever was stored.</summary>
    [Stored] public bool IsUseGPUInstance = true;

    /// <summary>The data's records have a rotation and two colours.</summary>
    [Stored] public bool m_IsUseRotation;

    private readonly List<(GrassUnionRunTime Group, PropertyValues Colors)> _groups = [];

    /// <summary>Reads the data again.</summary>
    public void Init()
    {
        if (IsUseGPUInstance)
            LoadGrassData(grassData);
    }

    public void LoadGrassData(GrassData? data)
    {
        if (data?.grassUnionList is null || mesh is null || mat is null)
            return;
        _groups.Clear();
        foreach (var union in data.grassUnionList)
        {
            var group = new GrassUnionRunTime(CollectionsMarshal.AsSpan(union.So), m_IsUseRotation);
            if (group.matrixs.Count == 0)
                continue;
            var colors = new PropertyValues();
            colors.SetVectorArray(_topColor, group.topColGroup);
            if (m_IsUseRotation)
                colors.SetVectorArray(_bottomColor, group.bottomColGroup);
            _groups.Add((group, colors));
        }
    }

    /// <summary>Draws all groups in this frame.</summary>
    public void PaintGrass()
    {
        if (mesh is null || mat is null)
            return;
        foreach (var (group, colors) in _groups)
            Application.Rendering.DrawInstanced(new InstancedDraw(mesh, 0, mat, group.matrixs, colors, SceneObject.Layer));
    }

    public void Clear()
    {
        foreach (var (group, _) in _groups)
        {
            group.matrixs.Clear();
            group.topColGroup.Clear();
            group.bottomColGroup.Clear();
        }
        _groups.Clear();
    }

    protected override void OnStart()
    {
        IsUseGPUInstance = Application.Rendering.SupportsInstancedDrawing;
        Init();
    }

    protected override void OnUpdate()
    {
        if (IsUseGPUInstance)
            PaintGrass();
    }
}
