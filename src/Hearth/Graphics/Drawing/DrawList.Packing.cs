/*
 * Finish sorts the entries gathered since Begin and passes each item to Pack, which writes a
 * record to the data and then adds a call or raises the instance count of the last one. A call
 * knows only its first record and a count, so the records of a shared call must lie side by side.
 * Bones are in the data before any record, since AddSkinned writes them while renderers are added.
 * Lights, shadow and switches are read during packing and must be set before Finish.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Hearth;

/// <summary>Turns the sorted items into calls; neighbours that differ only in pose and numbers may share a call.</summary>
/// <remarks>The data is one buffer of four-float texels: three for each bone, and for each drawn object a record of its
/// pose (3), one texel for bones, lights, the kind of picture and shadow, and the registers of its shader.</remarks>
internal sealed partial class DrawList
{
    /// <summary>Texels of a record before the shader's registers.</summary>
    public const int RecordHead = 4;

    private readonly List<Vector4> _data = [];
    private readonly List<DrawCall> _calls = [];
    private readonly int[] _lightsOfLayer = new int[32];

    public ReadOnlySpan<DrawCall> Calls => CollectionsMarshal.AsSpan(_calls);

    /// <summary>
    /// The span is valid only until the list next changes, so take it after Finish.
    /// </summary>
    public ReadOnlySpan<Vector4> Data => CollectionsMarshal.AsSpan(_data);

    /// <summary>For each layer, a mask of the view's lights that shine on it.</summary>
    public Span<int> LightsOfLayer => _lightsOfLayer;

    /// <summary>The shadow projector's picture; null = no shadow.</summary>
    public RenderTexture? ShadowPicture { get; set; }

    /// <summary>
    /// Mask of the layers on which objects that cast shadows also receive them.
    /// </summary>
    public int ShadowedLayers { get; set; }

    /// <summary>Optional parts of shaders that are on for this camera.</summary>
    public ShaderVariant Switches { get; set; }

    /// <summary>A table that replaces lit colours; null keeps them.</summary>
    public Texture3D? LookUp { get; set; }

    public void Finish()
    {
        CollectionsMarshal.AsSpan(_order).Sort(_compare);
        var items = CollectionsMarshal.AsSpan(_items);
        var group = 0;
        foreach (ref readonly var entry in CollectionsMarshal.AsSpan(_order))
        {
            // True for the first item after a canvas: groups run 0 below all canvases, 1 for the
            // first canvas, 2 above it. Starting from 0 keeps the lowest items from clearing.
            var aboveCanvas = entry.Group != group && (entry.Group & 1) == 0;
            group = entry.Group;
            Pack(items[entry.Item], aboveCanvas);
        }
    }

    private void Pack(in DrawItem item, bool clearsDepth)
    {
        var registers = item.Material.Registers;
        var first = _data.Count;
        // SetCount does not clear the new texels, so the code below has to write each one: three
        // for the pose, one for record[3], the rest from the registers.
        CollectionsMarshal.SetCount(_data, first + RecordHead + registers.Length);
        var record = CollectionsMarshal.AsSpan(_data)[first..];
        ref readonly var pose = ref CollectionsMarshal.AsSpan(_poses)[item.Pose];
        WriteMatrix(record, pose.Matrix);
        // Needs a renderer, so canvases, instances and effects get no shadow. A renderer that
        // casts none receives it on any layer.
        var shadowed = ShadowPicture is not null && item.Renderer is { ReceiveShadows: true } renderer
            && (!renderer.CastShadows || (ShadowedLayers & Layers.MaskOf(pose.Layer)) != 0);
        record[3] = new Vector4(pose.FirstBone, _lightsOfLayer[pose.Layer & 31], 0, shadowed ? 1 : 0);

        var textures = new TextureSet();
        var own = record[RecordHead..];
        // Later values win: first the material's, then the renderer's or draw's properties, then
        // the item's picture.
        registers.CopyTo(own);
        item.Material.Textures.CopyTo(textures);
        if (item.Properties is { } properties)
            item.Shader.Override(own, textures, properties);
        if (item.Picture is not null)
            textures[0] = item.Picture;
        // Set only now, because the overrides and the picture may have changed the first texture.
        record[3].Z = textures[0] is RenderTexture ? 1 : 0;
        if (item.Clip is { } clip)
            item.Shader.WriteClip(own, clip);
        // Mask steps write only the stencil, so their colour mask is 0.
        var colorMask = item.MaskStep == MaskStep.Draw ? item.Shader.ReadColorMask(own) : (byte)0;
        var variant = VariantOf(item, pose.FirstBone >= 0)
            | (item.Pass.IsClay && textures[0] is not null ? ShaderVariant.Textured : ShaderVariant.Plain)
            | (item.Shader.Clips(own) ? ShaderVariant.Cut : ShaderVariant.Plain);
        // Must follow the last use of the record's spans: it cuts the data back to this record and
        // may move the list as it grows.
        var instances = item.InstancedNumber > 0 ? SpreadInstances(_instanced[item.InstancedNumber - 1], item.Shader, first) : 1;

        // Mirrored is true if just one of the two reversals applies; a negative scale inside a
        // mirrored picture cancels out.
        var call = new DrawCall
        {
            Pass = item.Pass,
            Shader = item.Shader,
            Source = item.Source,
            FirstIndex = item.FirstIndex,
            IndexCount = item.IndexCount,
            FirstRecord = first,
            Instances = instances,
            Variant = variant,
            Mirrored = pose.Matrix.GetDeterminant() < 0 != _mirrored,
            ClearsDepth = clearsDepth,
            ColorMask = colorMask,
            MaskStep = item.MaskStep,
            MaskDepth = item.MaskDepth,
            Textures = textures,
        };
        if (item.Renderer is { LightmapIndex: >= 0 } baked && LightmapOf(item, baked.LightmapIndex) is { } lightmap)
            (call.Lightmap, call.LightmapPlace, call.Variant) = (lightmap, baked.LightmapPlace, call.Variant | ShaderVariant.Lightmapped);
        // This record directly follows those of the last call. With 3 registers a record takes 7
        // texels, so a call of 2 that starts at 100 ends before 114, where this one begins. A call
        // without instances is dropped unless it clears the depth, which later items of the group
        // rely on.
        if (_calls.Count > 0 && CanJoin(CollectionsMarshal.AsSpan(_calls)[^1], call))
            CollectionsMarshal.AsSpan(_calls)[^1].Instances += instances;
        else if (instances > 0 || clearsDepth)
            _calls.Add(call);
    }

    private ShaderVariant VariantOf(in DrawItem item, bool skinned)
    {
        var variant = skinned ? ShaderVariant.Skinned : ShaderVariant.Plain;
        // A switch counts only if the pass knows it and either the camera or the shader's detail
        // turns it on.
        variant |= item.Pass.Switches & (Switches | item.Shader.SwitchedByDetail);
        return item.Pass.IsClay && item.Source is Mesh { Glazes.Length: > 0 } ? variant | ShaderVariant.Glazed : variant;
    }

    private static Texture? LightmapOf(in DrawItem item, int index)
    {
        var maps = Application.Scenes.Active.Surroundings.Lightmaps;
        // Null leaves the item without a lightmap: for unlit passes, meshes without lightmap
        // coordinates, an index past the list, or a destroyed or unsuitable picture.
        return item.Pass.IsLit && item.Source is Mesh { HasLightUv: true } && index < maps.Count
            && maps[index].Color is { Destroyed: false } color and not (RenderTexture or Texture3D) ? color : null;
    }

    /// <summary>
    /// Compares what the device sets once for a whole call; poses and registers may differ, as they
    /// lie in the records. The last call may clear the depth, since that happens before its first
    /// instance, but the next may not. A lightmap's place belongs to the call, so such an object
    /// cannot join.
    /// </summary>
    private static bool CanJoin(in DrawCall last, in DrawCall next) =>
        last.Source is Mesh && last.Source == next.Source && last.FirstIndex == next.FirstIndex
        && last.IndexCount == next.IndexCount && last.Pass == next.Pass && last.Variant == next.Variant
        && last.Mirrored == next.Mirrored && last.ColorMask == next.ColorMask && !next.ClearsDepth && !next.Pass.IsEffect && next.Lightmap is null
        && ((ReadOnlySpan<Texture?>)last.Textures).SequenceEqual(next.Textures);
}
