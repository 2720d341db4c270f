namespace Hearth.Gallery;

/// <summary>Gives the named things of the gallery's scene something to do.</summary>
internal static class Reactions
{
    /// <param name="page">The first tab to show.</param>
    /// <param name="figure">Takes the place of the figures on the page "Movement"; null to keep them.</param>
    public static void Add(string page, SceneObject? figure)
    {
        if (Application.Assets.Find("Assets/Res/NavMesh/Gallery.txt", typeof(TextAsset)) is TextAsset mesh)
            Application.Navigation.Load(mesh.Bytes);

        Find("Figures/Warden").AddComponent<Player>();
        foreach (var stroller in Find("Figures/Strollers").GetComponentsInChildren<Animator>())
            stroller.SceneObject.AddComponent<Stroller>();
        Find("Effects/Trail").AddComponent<Circling>();
        Find("Effects/Dissolving").AddComponent<Changing>().Property = "_Progress";
        Find("Effects/Stony").AddComponent<Changing>().Property = "_StoneProgress";

        var pages = Find("Interface/Canvas/Pages").Transform;
        if (figure is not null)
            SingleFigure.Show(figure, Find("Figures/Movement").Transform, pages.Find("Movement/Buttons")!);
        pages.Find("Movement")!.SceneObject.AddComponent<MovementPage>();
        AddStage("Movement", Find("Figures/Movement"));
        AddStage("Effects", Find("Effects"));
        pages.Find("Controls")!.SceneObject.AddComponent<ControlsPage>();
        pages.Find("Windows")!.SceneObject.AddComponent<FigurePage>();
        pages.Find("Sounds")!.SceneObject.AddComponent<SoundsPage>();
        if (Find("Interface/Canvas/Tabs").Transform.Find(page)?.GetComponent<Toggle>() is { } tab)
            tab.IsOn = true;
    }

    private static void AddStage(string page, SceneObject shown)
    {
        var stage = Find($"Interface/Canvas/Pages/{page}").AddComponent<Stage>();
        (stage.Shown, stage.Hidden) = (shown, Find("Figures/Warden"));
    }

    /// <summary>Finds an object by its path from the scene's roots, active or not.</summary>
    public static SceneObject Find(string path)
    {
        var parts = path.Split('/', 2);
        var root = Application.Scenes.Active.Roots.First(root => root.Name == parts[0]);
        return parts.Length == 1 ? root : root.Transform.Find(parts[1])!.SceneObject;
    }
}
