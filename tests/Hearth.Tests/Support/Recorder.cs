namespace Hearth.Tests;

/// <summary>Notes its callbacks as "label:callback", and runs the test's reactions to them.</summary>
public class Recorder : Behaviour
{
    private readonly Dictionary<string, Action> _reactions = [];

    public List<string> Notes { get; private set; } = [];

    [Stored] public string Label { get; set; } = "";

    /// <summary>Adds a recorder to an object, and sets its label and list before its first callback.</summary>
    public static Recorder Add(SceneObject target, List<string> notes)
    {
        var wasActive = target.ActiveSelf;
        target.SetActive(false);
        var recorder = target.AddComponent<Recorder>();
        (recorder.Label, recorder.Notes) = (target.Name, notes);
        target.SetActive(wasActive);
        return recorder;
    }

    /// <summary>Runs an action at each callback with this name.</summary>
    public Recorder On(string callback, Action reaction)
    {
        _reactions[callback] = reaction;
        return this;
    }

    public void Note(string what)
    {
        Notes.Add($"{Label}:{what}");
        if (_reactions.TryGetValue(what, out var reaction))
            reaction();
    }

    protected internal override void OnCreated() => Note("created");

    protected internal override void OnEnabled() => Note("enabled");

    protected internal override void OnStart() => Note("start");

    protected internal override void OnUpdate() => Note("update");

    protected internal override void OnLateUpdate() => Note("late");

    protected internal override void OnDisabled() => Note("disabled");

    protected internal override void OnDestroyed() => Note("destroyed");

    protected internal override void OnApplicationQuit() => Note("quit");
}
