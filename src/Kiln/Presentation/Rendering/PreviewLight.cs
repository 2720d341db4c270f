using System.Globalization;
using Hearth;

/// <summary>The lights for figures in windows: children "0", "1", ... are sets, and their children "0", "1", ... are the set's lights.</summary>
public class PreviewLight : Behaviour
{
    /// <summary>The last choice made before there were lights; applied when they start.</summary>
    private static (uint SceneType, uint LightType) _lastChoice;

    private readonly List<Dictionary<uint, Light>> _sets = [];

    static PreviewLight() => Kiln.Singletons.Register(() => (Instance, _lastChoice) = (null, default));

    public static PreviewLight? Instance
    {
        get => field.IsAlive() ? field : null;
        private set;
    }

    public static void SelectLight(uint sceneType, uint lightType)
    {
        if (Instance is { } rig)
            rig.SetLight(sceneType, lightType);
        else
            _lastChoice = (sceneType, lightType);
    }

    public static void CloseAllLight() => Instance?.CloseSets();

    /// <summary>Switches on one light of one set, and all others off. An unknown set changes nothing.</summary>
    public void SetLight(uint sceneType, uint lightType)
    {
        if (sceneType >= _sets.Count)
            return;
        CloseSets();
        Numbered(Transform, sceneType)?.SceneObject.SetActive(true);
        foreach (var (type, light) in _sets[(int)sceneType])
            light.SceneObject.SetActive(type == lightType);
    }

    protected override void OnCreated()
    {
        Instance = this;
        for (var number = 0u; number < Transform.ChildCount; number++)
        {
            if (Numbered(Transform, number) is { } set)
                _sets.Add(LightsOf(set));
        }
    }

    protected override void OnStart() => SetLight(_lastChoice.SceneType, _lastChoice.LightType);

    private static Transform? Numbered(Transform parent, uint number) => parent.Find(number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Lights may be numbered from 0 or from 1.</summary>
    private static Dictionary<uint, Light> LightsOf(Transform set)
    {
        var lights = new Dictionary<uint, Light>();
        for (var number = 0u; number <= set.ChildCount; number++)
        {
            if (Numbered(set, number)?.GetComponent<Light>() is { } light)
                lights[number] = light;
        }
        return lights;
    }

    private void CloseSets()
    {
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).SceneObject.SetActive(false);
    }
}
