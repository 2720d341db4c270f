using System.Collections;
using Hearth;
using KilnEngine;
using zr;

/// <summary>The root of a streamed part of a map: it merges the part's baked light into the scene's.</summary>
public class QuadtreeScenePart : Behaviour
{
    private const string ShadowMaskKeyword = "SHADOWS_SHADOWMASK";
    private const string ShadowMaskTexture = "_ShadowMask";

    /// <summary>The part has light maps of its own; otherwise they are among the scene's.</summary>
    [Stored] public bool m_IsDynamicLightmap;

    private readonly List<AssetResource> _textures = [];
    private readonly List<BroughtLightmap> _brought = [];

    /// <summary>Combined meshes by instance id. The engine makes none: it draws equal meshes together without combining them.</summary>
    public Dictionary<int, Mesh> combinedMesh { get; } = [];

    private static List<Lightmap> SceneMaps => Application.Scenes.Active.Surroundings.Lightmaps;

    /// <summary>Finds the part's light maps among the scene's, by name.</summary>
    public void ApplyLightmapData(TemplateLightmapData? data)
    {
        if (data is null || !HasRenderers(data))
            return;
        if (SceneMaps.Count == 0 || data.m_LightmapLightFiles is null)
        {
            GameDebug.LogWarning($"the light maps of {SceneObject.Name} are missing");
            return;
        }

        var places = Pool<int>.List.New();
        foreach (var name in data.m_LightmapLightFiles.Select(Path.GetFileNameWithoutExtension))
            places.Add(Share(SceneMaps.FindIndex(map => map.Color.IsAlive() && map.Color.Name == name)));
        foreach (var (renderer, place) in Assign(data, places, needsMaterial: true))
        {
            if (SceneMaps[place].ShadowMask is not { } mask)
                continue;
            renderer.SharedMaterial!.Keywords.Add(ShadowMaskKeyword);
            renderer.Properties.SetTexture(ShaderProperty.Id(ShadowMaskTexture), mask);
        }
        Pool<int>.List.Free(places);
    }

    /// <summary>Loads the part's own light maps, and adds to the scene those that it lacks.</summary>
    public IEnumerator ApplyLightmaps(TemplateLightmapData? data)
    {
        if (data is null || !HasRenderers(data) || data.m_LightmapLightFiles is null)
            yield break;

        var (colors, directions) = (new List<Texture?>(), new List<Texture?>());
        yield return Load(data.m_LightmapLightFiles, colors);
        yield return Load(data.m_LightmapDirFiles ?? [], directions);
        if (!this.IsAlive())
            yield break;

        Assign(data, [.. colors.Select((color, i) => Bring(color, directions.ElementAtOrDefault(i)))], needsMaterial: false);
        Application.Scenes.Active.Surroundings.LightmapsAreDirectional = true;
    }

    public void CombineNode()
    {
        Application.Rendering.CombineStatic(SceneObject);
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).GetComponent<MeshHolder>()?.Mesh is { } mesh && mesh.Name.StartsWith("Combined", StringComparison.Ordinal))
                combinedMesh.TryAdd(mesh.InstanceId, mesh);
        }
    }

    public IEnumerator ApplySceneNode()
    {
        yield return ApplyLightmaps(GetComponent<TemplateLightmapData>());
        if (this.IsAlive())
            CombineNode();
    }

    protected override void OnStart()
    {
        if (m_IsDynamicLightmap)
        {
            // Not run on the part itself, where the routine would end when the part is hidden.
            MainGame.GlobalComp?.StartRoutine(ApplySceneNode());
            return;
        }

        ApplyLightmapData(GetComponent<TemplateLightmapData>());
        CombineNode();
    }

    protected override void OnDestroyed()
    {
        foreach (var mesh in combinedMesh.Values)
            DestroyNow(mesh);
        combinedMesh.Clear();
        foreach (var map in _brought)
        {
            if (--map.Users == 0)
                (map.Color, map.Direction) = (null, null);
        }
        _brought.Clear();
        _textures.ForEach(texture => texture.destroy());
        _textures.Clear();
    }

    /// <summary>Assigns to each renderer its index in the scene's list.</summary>
    /// <param name="places">Indexed by the part's own numbers; -1 for a missing map.</param>
    private static List<(Renderer Renderer, int Place)> Assign(TemplateLightmapData data, List<int> places, bool needsMaterial)
    {
        var assigned = new List<(Renderer, int)>();
        foreach (var info in data.m_RendererInfos)
        {
            var place = (uint)info.LightmapIndex < places.Count ? places[info.LightmapIndex] : -1;
            if (place < 0 || !info.renderer.IsAlive())
                continue;
            if (needsMaterial && info.renderer.SharedMaterial is null)
            {
                GameDebug.Log("[ApplyLightmapData]object has no material" + info.renderer.Name);
                continue;
            }

            (info.renderer.LightmapIndex, info.renderer.LightmapPlace) = (place, info.LightmapOffsetScale);
            assigned.Add((info.renderer, place));
        }
        return assigned;
    }

    private bool HasRenderers(TemplateLightmapData data)
    {
        if (data.m_RendererInfos is null)
            GameDebug.LogWarning($"the light maps of {SceneObject.Name} name no renderers");
        return data.m_RendererInfos is { Count: > 0 };
    }

    private IEnumerator Load(List<string> paths, List<Texture?> loaded)
    {
        foreach (var path in paths)
        {
            var handle = new AssetResource();
            yield return ResourceLoader.Instance!.load_asset(path, typeof(Texture), handle);
            loaded.Add(handle.asset_ as Texture);
            if (this.IsAlive())
                _textures.Add(handle);
            else
                handle.destroy();
        }
    }

    /// <summary>Returns the texture's index in the scene's list. A new one reuses an index that an earlier part has freed, if any.</summary>
    private int Bring(Texture? color, Texture? direction)
    {
        if (color is null)
            return -1;

        var place = SceneMaps.FindIndex(map => map.Color == color);
        if (place >= 0)
            return Share(place);

        place = SceneMaps.FindIndex(map => map is BroughtLightmap { Users: 0 });
        if (place < 0)
        {
            place = SceneMaps.Count;
            SceneMaps.Add(new BroughtLightmap());
        }
        (SceneMaps[place].Color, SceneMaps[place].Direction) = (color, direction);
        return Share(place);
    }

    /// <summary>Keeps the index in use while this part lives.</summary>
    private int Share(int place)
    {
        if (place >= 0 && SceneMaps[place] is BroughtLightmap map)
        {
            map.Users++;
            _brought.Add(map);
        }
        return place;
    }

    /// <summary>Emptied with its last user, but never removed: the indexes after it must stay valid.</summary>
    private sealed class BroughtLightmap : Lightmap
    {
        public int Users { get; set; }
    }
}
