/*
 * Connects four buttons to the GrassPainter of the object tagged Terrain, which FindGrass looks up
 * anew at each click so that no reference is kept, and a fifth to the shader limit typed into the
 * input field.
 */
using System.Globalization;
using Hearth;
using Kiln;

namespace zr.debug;

/// <summary>Switches and rebuilds the grass of the map, and sets the shaders' level of detail.</summary>
public class GraphicPanel(SceneObject panel, DebugWindow debug) : DebugBasePanel(panel, debug)
{
    /// <summary>
    /// Set by OnLoadFinish within the base constructor; this initializer runs before that, so it
    /// does not overwrite the field.
    /// </summary>
    private InputField _detailLimit = null!;

    public override void OnLoadFinish()
    {
        var content = panel.Part("ScrollView/Viewport/Content");
        content.OnClick("GrassBtn", OnGrassBtnClick);
        content.OnClick("GrassBtn2", OnGrassBtn2Click);
        content.OnClick("GrassBtn3", OnGrassBtn3Click);
        content.OnClick("GrassBtn4", OnGrassBtn4Click);
        content.OnClick("GrassBtn5", OnGrassBtn5Click);
        _detailLimit = content.Part<InputField>("GrassInputField");
    }

    /// <summary>Logs the number of grass groups and rebuilds them.</summary>
    public void OnGrassBtnClick()
    {
        if (FindGrass() is not { grassData: { } data } grass)
            return;
        Log.Info("找到grassData ====" + (data.grassUnionList?.Count ?? 0));
        grass.Init();
    }

    public void OnGrassBtn2Click() => FindGrass()?.Enabled = false;

    public void OnGrassBtn3Click() => FindGrass()?.Enabled = true;

    public void OnGrassBtn4Click() => FindGrass()?.Init();

    public void OnGrassBtn5Click()
    {
        // A text such as "300" is applied; an empty text, "2.5" or a number beyond int leaves the
        // limit unchanged.
        if (int.TryParse(_detailLimit.Text, CultureInfo.InvariantCulture, out var limit))
            Application.Rendering.Quality.ShaderDetailLimit = limit;
    }

    private static GrassPainter? FindGrass()
    {
        var terrain = SceneObject.FindWithTag("Terrain");
        Log.Info(terrain == null ? "没有找到Terrain节点" : "找到Terrain节点");
        var grass = terrain?.GetComponent<GrassPainter>();
        // A found terrain without this message means that the painter is missing.
        if (grass != null)
            Log.Info("找到GrassPainter节点");
        return grass;
    }
}
