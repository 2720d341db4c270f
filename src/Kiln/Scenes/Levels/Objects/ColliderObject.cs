using Hearth;
using Tessel.External;

namespace zr.Dungeon;

/// <summary>A volume of the level that starts its events.</summary>
[ScriptVisible]
public class ColliderObject : ILevelObject
{
    private readonly SphereCollider? _sphere;
    private readonly float _initRadius;

    public ColliderObject(Tessel.Collider node) : base(node)
    {
        LevelObjectHelper.SetObjectShapeCollider(BindSceneObject, node.Shape);
        TemplateLoad = LevelObjectHelper.SetObjectTemplate(BindSceneObject, node.TemplateInfo, null);

        var trigger = BindSceneObject.AddComponent<ColliderObjectBehaviour>();
        (trigger.Id, trigger.TriggerNpcId) = (node.Id, node.TriggerNpcId);
        if (node.EventInfo is DummyEventCollider events)
            (trigger.EnterId, trigger.ExitId, trigger.LifeTime) = ((uint)events.EnterEventId, (uint)events.ExitEventId, node.LifeTime);

        _sphere = BindSceneObject.GetComponent<SphereCollider>();
        _initRadius = _sphere?.Radius ?? 0;
        NeedNavigate = node.NeedNavigate;
    }

    /// <summary>Auto-fight walks to this volume.</summary>
    public bool NeedNavigate { get; set; }

    /// <summary>Shrinks a sphere by the player's radius, so that the player's centre triggers it.</summary>
    public void SetLocalPlayerRadius(float radius)
    {
        if (_sphere.IsAlive())
            _sphere.Radius = _initRadius - radius;
    }
}
