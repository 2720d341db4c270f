using System.Numerics;

namespace Hearth;

/// <summary>What holds for all shaders: values, keywords, and the tones that a scene gives its light.</summary>
public sealed partial class RenderSystem
{
    private static readonly int _leafUp = ShaderProperty.Id("_LeafUpGI");
    private static readonly int _leafDown = ShaderProperty.Id("_LeafDownGI");
    private static readonly int _figure = ShaderProperty.Id("_CharactorGI");
    private static readonly int _figureBack = ShaderProperty.Id("_CharactorBackLightingColor");
    private static readonly int _figureEdge = ShaderProperty.Id("_CharactorTerminatorOffset");
    private static readonly int _figureEdgeWidth = ShaderProperty.Id("_CharactorTerminatorSmoothness");
    private static readonly int _edge = ShaderProperty.Id("_TerminatorOffset");
    private static readonly int _edgeWidth = ShaderProperty.Id("_TerminatorSmoothness");
    private static readonly int _lookUp = ShaderProperty.Id("_3DTex");

    private ShaderVariant _switchedByKeywords;

    /// <summary>Values for all materials that do not set them themselves.</summary>
    public PropertyValues GlobalProperties { get; } = new();

    /// <summary>Switches a part of all shaders; a keyword that none of them knows does nothing.</summary>
    public void SetGlobalKeyword(string keyword, bool on)
    {
        var variant = ShaderVariants.SwitchedBy(keyword);
        _switchedByKeywords = on ? _switchedByKeywords | variant : _switchedByKeywords & ~variant;
    }

    /// <summary>Tells the list which parts of shaders are on, and gives the view the tones if somebody has published them.</summary>
    private void AddGlobals(Camera camera, DrawList list, ref ViewValues view)
    {
        var values = GlobalProperties;
        list.Switches = _switchedByKeywords;
        if (!SupportsDepthTextures || camera.DepthTextureMode == DepthTextureMode.None)
            list.Switches &= ~ShaderVariant.SoftEdges;
        list.LookUp = values.GetTexture(_lookUp) as Texture3D is { Destroyed: false } lookUp ? lookUp : null;
        if (list.LookUp is not null)
            list.Switches |= ShaderVariant.LookUp;
        if (!values.TryGetVector(_edge, out _))
            return;
        list.Switches |= ShaderVariant.Toned;
        (view.LeafUp, view.LeafDown) = (Tone(_leafUp), Tone(_leafDown));
        (view.Figure, view.FigureBack) = (Tone(_figure), Tone(_figureBack));
        view.Terminators = new Vector4(
            values.GetFloat(_edge), values.GetFloat(_edgeWidth), values.GetFloat(_figureEdge), values.GetFloat(_figureEdgeWidth));
    }

    private Vector4 Tone(int id) => GlobalProperties.TryGetVector(id, out var color) ? Linear(color) : Vector4.One;
}
