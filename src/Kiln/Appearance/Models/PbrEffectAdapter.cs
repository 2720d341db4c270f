using Hearth;
using zr;

/// <summary>Shows the costly parts of a template only in the birth instance at the highest graphics level.</summary>
[ScriptVisible]
public class PbrEffectAdapter : Behaviour
{
    private const int HighestLevel = 4;

    [Stored] public List<SceneObject?>? ShowNodes;

    public void RefreshAdapter()
    {
        if (ShowNodes is not { Count: > 0 })
            return;
        var show = SceneHelp.Instance.IsInBornInstance && QualitySetting.GraphicLevel >= HighestLevel;
        foreach (var node in ShowNodes)
            CommonTool.SetActive(node, show);
    }

    protected override void OnEnabled() => RefreshAdapter();
}
