using System.Numerics;

namespace Hearth;

/// <summary>Values that all shaders share: global properties, keywords, and the scene's tones and table of colours.</summary>
public sealed partial class RenderSystem
{
    private ShaderVariant _switchedByKeywords;

    /// <summary>Values for all materials that do not set their own.</summary>
    public PropertyValues GlobalProperties { get; } = new();

    /// <summary>How the scene tints its light; null = no tint.</summary>
    public SceneTones? Tones { get; set; }

    /// <summary>A table that replaces lit colours; null keeps them.</summary>
    public Texture3D? LookUp { get; set; }

    /// <summary>Switches an optional part of all shaders; an unknown keyword does nothing.</summary>
    public void SetGlobalKeyword(string keyword, bool on)
    {
        var variant = ShaderVariants.SwitchedBy(keyword);
        _switchedByKeywords = on ? _switchedByKeywords | variant : _switchedByKeywords & ~variant;
    }

    /// <summary>Sets which optional parts of shaders are on, and the scene's tones and table of colours.</summary>
    private void AddGlobals(Camera camera, DrawList list, ref ViewValues view)
    {
        list.Switches = _switchedByKeywords;
        if (!SupportsDepthTextures || camera.DepthTextureMode == DepthTextureMode.None)
            list.Switches &= ~ShaderVariant.SoftEdges;
        list.LookUp = LookUp.IsAlive() ? LookUp : null;
        if (list.LookUp is not null)
            list.Switches |= ShaderVariant.LookUp;
        if (Tones is not { } tones)
            return;
        list.Switches |= ShaderVariant.Toned;
        (view.LeafUp, view.LeafDown) = (Linear(tones.LeafUp), Linear(tones.LeafDown));
        (view.Figure, view.FigureBack) = (Linear(tones.Figure), Linear(tones.FigureBack));
        view.Terminators = new Vector4(tones.Terminator, tones.TerminatorWidth, tones.FigureTerminator, tones.FigureTerminatorWidth);
    }
}

/// <summary>Factors for a scene's ambient light, and where its light turns into shade.</summary>
public sealed record SceneTones
{
    /// <summary>Factor on leaves that face up.</summary>
    public Color LeafUp { get; init; } = Color.White;

    /// <summary>Factor on leaves that face down.</summary>
    public Color LeafDown { get; init; } = Color.White;

    /// <summary>Factor on figures.</summary>
    public Color Figure { get; init; } = Color.White;

    /// <summary>Further factor on the side of figures that is turned away from the sun.</summary>
    public Color FigureBack { get; init; } = Color.White;

    /// <summary>Where light turns into shade, from 0 at the back to 1 at the front.</summary>
    public float Terminator { get; init; } = 0.5f;

    public float TerminatorWidth { get; init; }

    public float FigureTerminator { get; init; } = 0.5f;

    public float FigureTerminatorWidth { get; init; }
}
