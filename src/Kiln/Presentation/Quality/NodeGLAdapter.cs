using Hearth;
using zr;

/// <summary>When enabled, hides the objects listed for the graphics level and shows all others below it.</summary>
public class NodeGLAdapter : Behaviour
{
    [Stored] public List<SceneObject?> AcmeHide = [];
    [Stored] public List<SceneObject?> HighHide = [];
    [Stored] public List<SceneObject?> MidHide = [];
    [Stored] public List<SceneObject?> LowHide = [];

    /// <summary>Uses <see cref="GLLevel"/> instead of the game's graphics level. Reset at creation, whatever the template says.</summary>
    [Stored] public bool OpenDebug;

    [Stored] public QualityLevel GLLevel = QualityLevel.High;

    private readonly List<SceneObject> _descendants = [];

    /// <summary>The graphics levels, starting from 0.</summary>
    public enum QualityLevel
    {
        Low,
        Mid,
        High,
        Acme,
    }

    private QualityLevel Level =>
        OpenDebug ? GLLevel : (QualityLevel)(Const.QualityLevel >= 1 ? Const.QualityLevel : Application.Rendering.Quality.Index);

    protected override void OnCreated()
    {
        Collect(Transform);
        OpenDebug = false;
    }

    protected override void OnEnabled()
    {
        var hidden = Level switch
        {
            QualityLevel.Mid => MidHide,
            QualityLevel.High => HighHide,
            QualityLevel.Acme => AcmeHide,
            _ => LowHide,
        };
        foreach (var descendant in _descendants.Where(descendant => descendant.IsAlive()))
            descendant.SetActive(!hidden.Contains(descendant));
    }

    private void Collect(Transform parent)
    {
        for (var i = 0; i < parent.ChildCount; i++)
        {
            _descendants.Add(parent.GetChild(i).SceneObject);
            Collect(parent.GetChild(i));
        }
    }
}
