using System.Numerics;
using Hearth;

/// <summary>Keeps the buttons of the role windows over the marked places of the stage, while one lays them out.</summary>
public class UICreateActorTools : Behaviour
{
    private const int PlaceCount = 4;

    [Stored] public List<SceneObject> UIWindowButtonObjs = [];
    [Stored] public bool StartDebug;

    public List<SceneObject> ScenePositionObjs { get; } = [];

    protected override void OnStart() => ScenePositionObjs.AddRange(
        Enumerable.Range(1, PlaceCount).Select(n => SceneObject.Find($"SceneToolNode/ActorPos_{n}")).OfType<SceneObject>());

    protected override void OnUpdate()
    {
        if (!StartDebug || Camera.Main is not { } world || AssemblyBridge.Instance.ComponentEmployer?.GetUICamera() is not { } ui)
            return;
        foreach (var (button, place) in UIWindowButtonObjs.Zip(ScenePositionObjs))
        {
            button.Transform.Position = ui.ScreenToWorld(world.WorldToScreen(place.Transform.Position) with { Z = 0 });
            var local = button.Transform.LocalPosition;
            button.Transform.LocalPosition = new Vector3(MathF.Floor(local.X), MathF.Floor(local.Y), 0);
        }
    }
}
