using Hearth;
using zr;

/// <summary>Shows the costly parts of a template only in the birth instance at the highest graphics level.</summary>
[ScriptVisible]
public class PbrEffectAdapter : Behaviour
{
    [Stored] public List<SceneObject?>? ShowNodes;

    public void RefreshAdapter()
    {
        if (ShowNodes is not { Count: > 0 })
            return;
        var show = SceneHelp.Instance.IsInBornInstance && QualitySetting.GraphicLevel >= QualitySetting.Acme;
        foreach (var node in ShowNodes)
            CommonTool.SetActive(node, show);
    }

    protected override void OnEnabled() => RefreshAdapter();
}
