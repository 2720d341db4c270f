using System.Numerics;
using Hearth;

namespace zr.ui;

/// <summary>The red dot of a widget; the red-point service shows and hides it by its key.</summary>
[ScriptVisible]
public class RedPoint : Behaviour
{
    /// <summary>Position of the dot's centre from the widget's upper left corner.</summary>
    [Stored] public float DeltaX;
    [Stored] public float DeltaY;
    [Stored] public float Scale = 1;

    private bool _wasCreated;
    private uint _boundKey;
    private uint _wantedKey;
    private SceneObject? _ownDot;
    private SceneObject? _assignedDot;

    /// <summary>The dot's key; 0 if none. A new key takes effect in the next frame; until then, the old one is returned.</summary>
    public uint PointKey
    {
        get => _boundKey;
        set
        {
            UnBind();
            _wantedKey = value;
            Bind();
        }
    }

    /// <summary>The assigned dot, or else a copy of the shared one.</summary>
    public SceneObject? RedPointObj => _assignedDot.IsAlive() ? _assignedDot : _ownDot;

    /// <summary>Another object to use as the dot; its position is not changed.</summary>
    public SceneObject? AssignRedPointObj
    {
        set
        {
            if (value == _assignedDot)
                return;
            UnBind();
            SceneObjectHelper.SetActive(_ownDot, false);
            _assignedDot = value;
            Bind();
        }
    }

    private static IComponentEmployee? Game => AssemblyBridge.Instance.ComponentEmployer;

    public void Bind()
    {
        if (!IsReady)
            return;
        Game?.FireClientEvent(Game.GetClientEvent_REDPOINT_BIND(), this);
        RefreshPosAndScale();
    }

    public void UnBind()
    {
        if (IsReady)
            Game?.FireClientEvent(Game.GetClientEvent_REDPOINT_UNBIND(), this);
    }

    public void RefreshPosAndScale()
    {
        if (!_ownDot.IsAlive())
            return;
        _ownDot.Transform.SetParent(Transform);
        _ownDot.Transform.LocalRotation = Quaternion.Identity;
        _ownDot.Transform.LocalScale = new Vector3(Scale, Scale, 1);
        if (_ownDot.Transform.Rect is not { } rect)
            return;
        rect.AnchorMin = rect.AnchorMax = Vector2.UnitY;
        rect.Pivot = new Vector2(0.5f);
        rect.AnchoredPosition3D = new Vector3(DeltaX, DeltaY, 0);
    }

    private bool IsReady => _wasCreated && _boundKey != 0 && RedPointObj.IsAlive();

    protected override void OnCreated()
    {
        _wasCreated = true;
        if (_assignedDot.IsAlive())
            return;
        _ownDot ??= Game?.GetRedPointSceneObj();
        RefreshPosAndScale();
    }

    protected override void OnEnabled() => Bind();

    protected override void OnDisabled() => UnBind();

    protected override void OnUpdate()
    {
        if (_wantedKey == _boundKey)
            return;
        UnBind();
        _boundKey = _wantedKey;
        Bind();
    }
}
