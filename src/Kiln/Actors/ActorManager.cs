using Hearth;

namespace zr;

/// <summary>Registry of everybody in the scene. Not built yet.</summary>
[ScriptVisible]
public partial class ActorManager : Behaviour
{
    public static ActorManager? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed() => Instance = null;

    public void DynamicBonesOn(bool flag)
    {
    }

    public void OnEnterScene()
    {
    }

    public void OnDestroyScene()
    {
    }
}
