using Hearth;

namespace zr;

/// <summary>Base class of an actor's AI.</summary>
[ScriptVisible]
public class AI
{
    /// <summary>Minimum seconds between ticks.</summary>
    public float Delta;

    protected AIRunningProperty? mRunningProperty;

    private float _sinceTick;

    /// <summary>Whether the AI runs. Setting this makes the AI forget what it was doing.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            Reset();
            var driver = mRunningProperty?.SelfActor is { } self ? TreeDataAIManager.Instance.GetTreeDataAIByUuid(self.UID.obj_idx) : null;
            if (driver?.mTree is { } tree && tree.IsAlive())
                tree.Enabled = value;
        }
    } = true;

    public virtual void Init()
    {
    }

    public virtual void Update()
    {
        if (!Enabled)
            return;

        _sinceTick += Application.Clock.Delta;
        if (Delta > _sinceTick)
            return;

        _sinceTick = 0;
        Active();
    }

    public virtual void Reset()
    {
    }

    public virtual void Active()
    {
    }

    public virtual void BeAttack(Damage damage)
    {
    }

    public virtual void OnDestroy()
    {
    }
}
