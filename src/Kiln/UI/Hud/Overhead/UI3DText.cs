using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>The name plate: texts and marks that float above an actor or a thing.</summary>
/// <remarks>Before the window exists, the plate keeps its name, head, offsets, scale and frames; anything else set that early is lost.</remarks>
[ScriptVisible]
public partial class UI3DText : HudFollower
{
    private const string PoolKey = "UI_3DText";

    public static Vector3 NameTextScreenOffset = new(0, 15, 0);
    public static Vector3 HpProgressScreenOffset = new(0, 20, 0);

    /// <summary>Sprite that fills the player's own life bar.</summary>
    public static string LocalPlayerHpName = "Mainwindow@Bg_50green";
    public static string FriendHpName = "Mainwindow@Bg_50green";
    public static string EnemyHpName = "Mainwindow@Bg_50";

    public Vector3 HeadOffset = Vector3.UnitY;

    private Actor? _actor;
    private Transform? _owner;
    private Transform? _head;
    private Vector3 _scale = Vector3.One;
    private Transform? _rows;
    private VerticalLayoutGroup? _layout;
    private PlateLayer? _layer;

    /// <summary>Offset from the owner, used while there is no head.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Additional offset, in units of the interface.</summary>
    public Vector3 ScreenOffset { get; set; }

    public Vector3 Scale
    {
        set
        {
            _scale = value;
            if (Trans.IsAlive())
                Trans.LocalScale = value;
        }
    }

    public void SetOwnerTrans(Transform? trans) => _owner = trans;

    public void SetHeadTrans(Transform? trans) => _head = trans;

    /// <summary>The visual comes from a pool, so this hides everything that its last user has shown.</summary>
    public override void Init()
    {
        Trans = UIHudActorWindow.Rent(Window!.TextObj!, Window.TextRootTrans!, PoolKey, _scale);
        _owner = Transform;
        _rows = Trans.Find("Layout");
        _rows.SetShown(true);
        _layout = _rows?.GetComponent<VerticalLayoutGroup>();
        _layout?.Enabled = true;
        FindTexts();
        FindMarks();
        FindStyledParts();
        FindBubble();
        _layer = Window.TextRootTrans!.SceneObject.GetOrAddComponent<PlateLayer>();
        _layer.Add(this);
    }

    public override void UpdatePosition()
    {
        if (_head.IsAlive())
            UpdatePosition(_head.Position, HeadOffset, ScreenOffset);
        else if (_owner.IsAlive())
            UpdatePosition(_owner.Position, Offset, ScreenOffset);
    }

    /// <summary>Parks a plate that is behind the camera or a wall, or far away, or gives way, or whose figure is still loading.</summary>
    /// <remarks>One off the screen needs no parking.</remarks>
    public void UpdatePosition(Vector3 targetPosition, Vector3 offset, Vector3 screenOffset)
    {
        if (!Trans.IsAlive() || _layer is null)
            return;
        var point = targetPosition + offset;
        var isShown = _layer.TryFind(point, out var place, out _distance) && _actor is not { IsFigureDue: true }
            && !_layer.IsOutOfSight(targetPosition) && !IsCovered(point);
        place += screenOffset;
        Area = isShown ? AreaAt(place) : default;
        HasGivenWay = isShown && !IsSpeaking && (IsBehindName || _layer.IsUnderCard(Area));
        Trans.LocalPosition = isShown && !HasGivenWay ? place : HudPlacement.Parked;
    }

    protected override void OnDestroyed()
    {
        _layer?.Remove(this);
        HideDialogBubble(0);
        _lifeBar?.SetTargetActor(null);
        _layout?.Enabled = false;
        if (_usualFontSize != 0)
            FontSize = _usualFontSize;
        UIHudActorWindow.Recycle(Trans, PoolKey);
        (Trans, _lifeBar, TextLabel, _name, _actor) = (null, null, null, "", null);
    }

    /// <summary>Finds a part of the visual and hides it.</summary>
    private T? FindHidden<T>(string name) where T : Component
    {
        var part = Trans.FindPart<T>(name);
        part.SetShown(false);
        return part;
    }
}
