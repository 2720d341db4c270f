namespace Hearth.Tests;

/// <summary>Notes its callbacks as "label:callback" and does there what the test asks for.</summary>
public class Recorder : Behaviour
{
    public List<string> Notes { get; set; } = [];

    public string Label { get; set; } = "";

    public Dictionary<string, Action> Reactions { get; } = [];

    protected internal override void OnCreated() => Note("created");

    protected internal override void OnEnabled() => Note("enabled");

    protected internal override void OnStart() => Note("start");

    protected internal override void OnUpdate() => Note("update");

    protected internal override void OnLateUpdate() => Note("late");

    protected internal override void OnDisabled() => Note("disabled");

    protected internal override void OnDestroyed() => Note("destroyed");

    private void Note(string callback)
    {
        Notes.Add($"{Label}:{callback}");
        if (Reactions.TryGetValue(callback, out var reaction))
            reaction();
    }
}
