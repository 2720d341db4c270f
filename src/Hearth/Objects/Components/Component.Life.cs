namespace Hearth;

public abstract partial class Component
{
    private bool _enabled = true;
    private bool _created;
    private bool _activated;
    private bool _running;
    private bool _dying;
    private int _updatePlace;
    private int _latePlace;
    private int _guiPlace;

    protected Component() => Class = ComponentClass.Of(GetType());

    internal ComponentClass Class { get; }

    /// <summary>Whether the component is between its enabled and disabled callbacks.</summary>
    internal bool IsRunning => _running;

    /// <summary>Whether the component is between its created and destroyed callbacks.</summary>
    internal bool IsCreated => _created;

    internal bool Started { get; set; }

    /// <summary>Calls one callback; an exception is logged and stops nothing else.</summary>
    internal void Call(Callback callback)
    {
        try
        {
            switch (callback)
            {
                case Callback.Update: OnUpdate(); break;
                case Callback.Late: OnLateUpdate(); break;
                case Callback.Gui: OnGui(Application.UI.Gui); break;
                case Callback.Created: OnCreated(); break;
                case Callback.Activated: OnActivated(); break;
                case Callback.Enabled: OnEnabled(); break;
                case Callback.Start: OnStart(); break;
                case Callback.Disabled: OnDisabled(); break;
                case Callback.Deactivated: OnDeactivated(); break;
                case Callback.Destroyed: OnDestroyed(); break;
                case Callback.ChildrenChanged: OnChildrenChanged(); break;
                case Callback.AncestorsChanged: OnAncestorsChanged(); break;
                default: throw new ArgumentOutOfRangeException(nameof(callback), callback, null);
            }
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    /// <summary>The component's place in the list for a callback.</summary>
    internal ref int PlaceOf(Callback callback) =>
        ref callback == Callback.Update ? ref _updatePlace : ref callback == Callback.Late ? ref _latePlace : ref _guiPlace;

    /// <summary>Runs the created callback once. A whole tree is created before any of it is enabled.</summary>
    internal void RunCreated()
    {
        if (_created || !CountsAsActive)
            return;
        _created = true;
        if (Class.Has(Callback.BeforeDrawn))
            Application.Rendering.AddWatcher(this);
        Call(Callback.Created);
    }

    internal void RunActivated()
    {
        if (_activated || !_created || !CountsAsActive)
            return;
        _activated = true;
        Call(Callback.Activated);
    }

    /// <summary>Runs the enabled or disabled callback if the flags have changed. The two always alternate.</summary>
    internal void RefreshEnabled()
    {
        var running = _enabled && _activated && CountsAsActive;
        if (running == _running)
            return;
        _running = running;
        if (running)
        {
            Application.Callbacks.Add(this);
            Call(Callback.Enabled);
        }
        else
        {
            Application.Callbacks.Remove(this);
            Call(Callback.Disabled);
        }
    }

    /// <summary>Runs the callbacks for a component that is no longer active, and stops its routines.</summary>
    internal void RunDeactivated()
    {
        RefreshEnabled();
        if (CountsAsActive)
            return;
        if (_activated)
        {
            _activated = false;
            Call(Callback.Deactivated);
        }
        StopAllRoutines();
    }

    internal void RunDestroyed()
    {
        if (_created)
        {
            _created = false;
            if (Class.Has(Callback.BeforeDrawn))
                Application.Rendering.RemoveWatcher(this);
            Call(Callback.Destroyed);
        }
        CancelAllCalls();
    }

    internal void DestroyNow()
    {
        if (_dying || Destroyed)
            return;
        if (this is Transform)
        {
            Log.Error($"the transform of {SceneObject.Name} goes only with its object");
            return;
        }
        _dying = true;
        RunDeactivated();
        RunDestroyed();
        SceneObject.Forget(this);
        Destroyed = true;
    }

    private bool CountsAsActive => !Destroyed && !_dying && SceneObject is { IsInScene: true, ActiveInHierarchy: true };
}
