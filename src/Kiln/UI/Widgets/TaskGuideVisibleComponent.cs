using System.Numerics;
using Hearth;

/// <summary>Shows the hint over a task only while nothing covers the task and nothing else needs the player's attention.</summary>
[ScriptVisible]
public class TaskGuideVisibleComponent : Behaviour
{
    private const float CheckSeconds = 0.1f;

    /// <summary>Must be the object that a finger would hit at this component's place.</summary>
    [Stored] public SceneObject? TaskItemSceneObject;

    [Stored] public SceneObject? TaskGuideChildSceneObject;

    private readonly List<SceneObject> _hintParts = [];
    private readonly PointerEvent _probe = new();
    private float _waited;

    protected override void OnCreated()
    {
        for (var i = 0; i < TaskGuideChildSceneObject?.Transform.ChildCount; i++)
            _hintParts.Add(TaskGuideChildSceneObject.Transform.GetChild(i).SceneObject);
    }

    protected override void OnEnabled() => UpdateChildVisible();

    protected override void OnUpdate()
    {
        _waited += Application.Clock.Delta;
        if (_waited < CheckSeconds)
            return;
        _waited = 0;
        UpdateChildVisible();
    }

    private void UpdateChildVisible()
    {
        if (TaskGuideChildSceneObject is not { } hint || AssemblyBridge.Instance.ComponentEmployer is not { } game)
            return;
        var isFree = game.GetUICamera() is { } camera ? IsUncovered(game, camera) : hint.ActiveSelf;
        hint.SetShown(isFree && !game.SysOpenIsWaiting() && !game.GuideIsPause() && !game.HavePlayingGuides());
    }

    private bool IsUncovered(IComponentEmployee game, Camera camera) =>
        TaskItemSceneObject.IsAlive()
        && game.GetRaycastObj(camera.WorldToScreen(Transform.Position).AsVector2(), _probe, _hintParts) == TaskItemSceneObject;
}
