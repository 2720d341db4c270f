using System.Numerics;
using Hearth;

/// <summary>Keeps the buttons of the role windows over the marked places of the stage, while a designer arranges them.</summary>
public class UICreateActorTools : Behaviour
{
    private const int PlaceCount = 4;

    [Stored] public List<SceneObject> UIWindowButtonObjs = [];
    [Stored] public bool StartDebug;

    public List<SceneObject> ScenePositionObjs { get; } = [];

    /// <summary>Puts a button over a point of the world, rounded to whole units.</summary>
    internal static void LayOver(Transform button, Vector3 place)
    {
        if (Camera.Main is not { } world || AssemblyBridge.Instance.ComponentEmployer?.GetUICamera() is not { } ui)
            return;
        button.Position = ui.ScreenToWorld(world.WorldToScreen(place) with { Z = 0 });
        button.LocalPosition = new Vector3(MathF.Floor(button.LocalPosition.X), MathF.Floor(button.LocalPosition.Y), 0);
    }

    protected override void OnStart() => ScenePositionObjs.AddRange(
        Enumerable.Range(1, PlaceCount).Select(n => SceneObject.Find($"SceneToolNode/ActorPos_{n}")).OfType<SceneObject>());

    protected override void OnUpdate()
    {
        if (!StartDebug)
            return;
        foreach (var (button, place) in UIWindowButtonObjs.Zip(ScenePositionObjs))
            LayOver(button.Transform, place.Transform.Position);
    }
}
