using Hearth;

/// <summary>Sets a scene's light tones and colour table for all lit shaders. They outlast the scene.</summary>
public class Brume_ShaderLabUniform : Behaviour
{
    // Factors for ambient light: on the upper and lower sides of leaves, on figures, and on their far side.
    [Stored] public Color leafUpGI = Color.White;
    [Stored] public Color leafDownGI = Color.White;
    [Stored] public Color charactorGI = Color.White;
    [Stored] public Color charactorBackLightingColor = Color.White;

    // Position of the edge between light and shade, from 0 (back) to 1 (front), and its width: on figures, then on everything else.
    [Stored] public float charactorTerminatorOffset = 0.5f;
    [Stored] public float charactorTerminatorSmoothness;
    [Stored] public float terminatorOffset = 0.5f;
    [Stored] public float terminatorSmoothness;

    /// <summary>The colour table's pixels from the lower left: red changes fastest, then green, then blue.</summary>
    [Stored] public Texture? tex3D;

    /// <summary>Entries along each edge of the colour table.</summary>
    [Stored] public int size = 32;

    public Texture3D? tex;

    public void Tex2dTo3d()
    {
        if (!tex3D.IsAlive())
            return;
        if (size > Texture.LargestSide || (long)size * size * size != tex3D.Width * tex3D.Height)
        {
            Log.Error($"{Name}: the colour table {tex3D.Name} has {tex3D.Width} x {tex3D.Height} pixels, not {size} x {size} x {size}");
            return;
        }
        tex = new Texture3D(size, size, size, tex3D.Pixels) { Mipmaps = true };
        Application.Rendering.LookUp = tex;
        Application.Rendering.GlobalProperties.SetTexture(ShaderProperty.Id("_3DTex"), tex);
    }

    protected override void OnStart()
    {
        Application.Rendering.Tones = new SceneTones
        {
            LeafUp = leafUpGI,
            LeafDown = leafDownGI,
            Figure = charactorGI,
            FigureBack = charactorBackLightingColor,
            Terminator = terminatorOffset,
            TerminatorWidth = terminatorSmoothness,
            FigureTerminator = charactorTerminatorOffset,
            FigureTerminatorWidth = charactorTerminatorSmoothness,
        };
        Publish();
        Tex2dTo3d();
    }

    /// <summary>Publishes the values for materials that read them by name.</summary>
    private void Publish()
    {
        var values = Application.Rendering.GlobalProperties;
        values.SetColor(ShaderProperty.Id("_LeafUpGI"), leafUpGI);
        values.SetColor(ShaderProperty.Id("_LeafDownGI"), leafDownGI);
        values.SetColor(ShaderProperty.Id("_CharactorGI"), charactorGI);
        values.SetColor(ShaderProperty.Id("_CharactorBackLightingColor"), charactorBackLightingColor);
        values.SetFloat(ShaderProperty.Id("_CharactorTerminatorOffset"), charactorTerminatorOffset);
        values.SetFloat(ShaderProperty.Id("_CharactorTerminatorSmoothness"), charactorTerminatorSmoothness);
        values.SetFloat(ShaderProperty.Id("_TerminatorOffset"), terminatorOffset);
        values.SetFloat(ShaderProperty.Id("_TerminatorSmoothness"), terminatorSmoothness);
    }
}
