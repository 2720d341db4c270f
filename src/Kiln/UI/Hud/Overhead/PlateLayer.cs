using System.Numerics;
using Hearth;
using Kiln;
using zr;
using zr.ui.wui;

/// <summary>The layer of the name plates.</summary>
/// <remarks>Once per frame, it reads for all of them the cameras, the player's position and the cards over them.</remarks>
[LateOrder(HudPlacement.LateOrder - 1)]
internal sealed class PlateLayer : Behaviour
{
    private readonly List<Rect> _cards = [];
    private readonly PlateOrder _order = new();
    private float _sightSquared;
    private Vector3? _player;

    /// <summary>Turns a point of the world into its place in this layer, in homogeneous coordinates: w is the distance from the camera.</summary>
    private Matrix4x4 _fromWorld;

    public bool IsOutOfSight(Vector3 point) => _player is { } player && Vector3.DistanceSquared(point, player) >= _sightSquared;

    /// <summary>Whether a life bar at this point is too far away. Tables without the limit hide all names, but no bar.</summary>
    public bool IsTooFarForBar(Vector3 point) => _sightSquared > 0 && IsOutOfSight(point);

    /// <summary>Finds the place in this layer where a point of the world appears.</summary>
    /// <param name="distance">How far the point is before the camera.</param>
    /// <returns>False if the point is behind the camera.</returns>
    public bool TryFind(Vector3 point, out Vector3 place, out float distance)
    {
        var found = Vector4.Transform(point, _fromWorld);
        place = new Vector3(found.X / found.W, found.Y / found.W, 0);
        distance = found.W;
        return distance > 0;
    }

    public void Add(UI3DText plate) => _order.Add(plate);

    public void Remove(UI3DText plate) => _order.Remove(plate);

    /// <summary>Whether a card lies over some of this area.</summary>
    public bool IsUnderCard(Rect area)
    {
        foreach (var card in _cards)
            if (card.Overlaps(area))
                return true;
        return false;
    }

    protected override void OnCreated() =>
        _sightSquared = GameConstHelper.GetFloat("GAME_MWAR_ACTOR_HEAD_TEXT_MAX_VISIBLE_DISTANCE_SQUARE");

    protected override void OnLateUpdate()
    {
        FindCards();
        _player = Game.Instance.GetLocalPlayer()?.ActorTrans is { } player && player.IsAlive() ? player.Position : null;
        if (HudPlacement.WorldCamera is not { } camera || UIMainCtrl.MainCam is not { } interfaceCamera)
            return;
        var picture = camera.PixelRect;
        var center = PlaceOf(picture.Center);
        var right = PlaceOf(picture.Center with { X = picture.XMax }) - center;
        var up = PlaceOf(picture.Center with { Y = picture.YMax }) - center;
        _fromWorld = camera.WorldToCamera * camera.Projection
            * new Matrix4x4(right.X, right.Y, 0, 0, up.X, up.Y, 0, 0, 0, 0, 0, 0, center.X, center.Y, 0, 1);
        _order.Update();

        Vector3 PlaceOf(Vector2 pixel) => Transform.PointToLocal(interfaceCamera.ScreenToWorld(new Vector3(pixel, 0)));
    }

    /// <summary>Cards that have faded away, as the main display does behind a window, leave the names alone.</summary>
    private void FindCards()
    {
        _cards.Clear();
        foreach (var cover in PlateCover.Shown)
        {
            if (CanvasGroup.AlphaAbove(cover.Transform) == 0)
                continue;
            var bounds = WUIMath.CalculateAbsoluteBounds(cover.Transform.Rect);
            _cards.Add(Rect.FromMinMax(Transform.PointToLocal(bounds.Min).AsVector2(), Transform.PointToLocal(bounds.Max).AsVector2()));
        }
    }
}
