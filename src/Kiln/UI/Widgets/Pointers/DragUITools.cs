/*
 * A press or the start of a drag picks a registered object, OnDrag moves it with the pointer, and
 * OnEndDrag chooses its target through GetClosePlace. LerpTools then runs repeatedly, moves the
 * object towards the target and finally calls Arrive, which reports the place and makes it the
 * object's new home. A place counts as occupied while it is the home of an object, so _homes
 * decides where others may land. Places and objects must be registered before the press or drop
 * that is to find them.
 */
using System.Numerics;
using Hearth;

/// <summary>Drag and drop within a window: objects glide to the nearest free place with their tag, or back home. Lengths are world units.</summary>
[ScriptVisible]
public class DragUITools : Behaviour, IPointerDownHandler, IPointerUpHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private const float Farthest = 100_000, ArrivalRange = 5;
    private const float GlideDelay = 0.1f, GlidePeriod = 0.01f;
    /// <summary>
    /// The 101st tick ends a glide that has not come into range, about one second at a period of
    /// 0.01 s.
    /// </summary>
    private const int MostGlideTicks = 100;

    /// <summary>The reason why a drop failed.</summary>
    [ScriptVisible]
    public enum FailType
    {
        NoChange,
        CantFindNearbyPoint,

        /// <summary>The nearest place has another tag.</summary>
        TagAtypism,
        PlacePoinIsOccupy,
    }

    /// <summary>Whether the object keeps its offset from the pointer.</summary>
    [Stored] public bool m_isPrecision;

    /// <summary>Greatest distance to a place.</summary>
    [Stored] public float m_maxlength = 0.5f;
    /// <summary>
    /// Lifts the limit for the choice of a place only; WhyNot still measures against m_maxlength.
    /// </summary>
    [Stored] public bool m_ignoreMaxLength;
    [Stored] public float m_Speed = 20;

    /// <summary>How far a press may be from an object that it picks up, on each axis.</summary>
    [Stored] public float m_DragClickRange = 1;

    /// <summary>Whether the object becomes a child of the tool while dragged, and of its place afterwards.</summary>
    [Stored] public bool m_IsResetParent;

    /// <summary>Scroll views that are locked while an object is held.</summary>
    [Stored] public List<ScrollView> m_scrollRects = [];

    // Places, and objects to drag, with their tags. The first one wins a tie.
    public readonly OrderedDictionary<SceneObject, int> m_placeobjectlist = [];
    public readonly OrderedDictionary<SceneObject, int> m_dragobjectlist = [];

    /// <summary>Called with the place where an object has arrived.</summary>
    public Action<SceneObject>? CallBackFun;

    private readonly Dictionary<SceneObject, SceneObject> _homes = [];
    private SceneObject? _dragged;
    private int _draggedTag;
    private Vector3 _offset;

    // Kept apart from the dragged object, which a press during the glide replaces.
    private SceneObject? _gliding;
    private SceneObject? _target;
    private int _ticks;
    private bool _hasCounted = true;
    private FailType _failType = FailType.CantFindNearbyPoint;

    public void AddPlacePoint(SceneObject? GO, int Tag)
    {
        if (GO is not null)
            Register(m_placeobjectlist, GO, Tag);
    }

    public void RemovePlacePoint(SceneObject? GO)
    {
        if (GO is not null)
            m_placeobjectlist.Remove(GO);
    }

    public void AddDragPoint(SceneObject? GO, SceneObject? Original, int Tag)
    {
        // A refused duplicate keeps its earlier tag and home.
        if (GO is not null && Original is not null && Register(m_dragobjectlist, GO, Tag))
            _homes[GO] = Original;
    }

    public void RemoveDragPoint(SceneObject? GO)
    {
        if (GO is not null && m_dragobjectlist.Remove(GO))
            _homes.Remove(GO);
    }

    public void AddScrollRect(ScrollView view) => m_scrollRects.Add(view);

    public void RemoveScrollRect(ScrollView view) => m_scrollRects.Remove(view);

    /// <summary>Returns the dropped object and its place, and whether the drop succeeded.</summary>
    public bool GetSelectAndPlaceObj(out SceneObject? Drag, out SceneObject? Place, out int FailType)
    {
        (Drag, Place, FailType) = (_gliding ?? _dragged, _target, (int)_failType);
        return _hasCounted;
    }

    /// <summary>
    /// Takes the first registered object within range, not the closest; the key is null and the tag
    /// 0 if there is none.
    /// </summary>
    public KeyValuePair<SceneObject?, int> GetSelectObj(Vector3 mousePoint)
    {
        var (picked, tag) = m_dragobjectlist.FirstOrDefault(entry => IsWithin(entry.Key.Transform.Position - mousePoint, m_DragClickRange));
        return new(picked, tag);
    }

    /// <summary>Counts a tick of the glide; true when the glide is over.</summary>
    public bool CheckIsEqual() => ++_ticks > MostGlideTicks
        || (_gliding is not null && _target is not null && IsWithin(_gliding.Transform.Position - _target.Transform.Position, ArrivalRange));

    public void OnPointerDown(PointerEvent pointer)
    {
        Pick(pointer);
        if (_dragged is not null)
            m_scrollRects.ForEach(view => view.Enabled = false);
    }

    public void OnPointerUp(PointerEvent pointer) => m_scrollRects.ForEach(view => view.Enabled = true);

    public void OnBeginDrag(PointerEvent pointer)
    {
        // Picks anew where the pointer is now, which may find another object than the press did,
        // or none.
        Pick(pointer);
        if (_dragged is null)
            return;
        Adopt(Transform, _dragged);
        // With m_isPrecision, an object at x = 3 grabbed at x = 2.8 keeps an offset of 0.2;
        // otherwise the offset is zero and the object jumps to the pointer.
        _offset = m_isPrecision && PointOn(_dragged.Transform, pointer) is { } point ? _dragged.Transform.Position - point : default;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_dragged is not null && PointOn(_dragged.Transform, pointer) is { } point)
            _dragged.Transform.Position = point + _offset;
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (_dragged is null)
            return;
        // Applies the final pointer position first, since the search for a place starts from the
        // object's position.
        OnDrag(pointer);
        _target = GetClosePlace(_dragged);
        if (_target is null)
            return;
        (_gliding, _ticks) = (_dragged, 0);
        // Prevents a glide still under way from ticking alongside the new one.
        CancelCall(nameof(LerpTools));
        CallRepeatedly(nameof(LerpTools), GlideDelay, GlidePeriod);
    }

    private static bool Register(OrderedDictionary<SceneObject, int> tags, SceneObject point, int tag)
    {
        if (tags.TryAdd(point, tag))
            return true;
        GameDebug.LogError($"DragUITools: {point.Name} is registered already");
        return false;
    }

    /// <summary>
    /// Tests each axis by itself, so the range is a box and not a sphere.
    /// </summary>
    private static bool IsWithin(Vector3 way, float range) => Math.Abs(way.X) < range && Math.Abs(way.Y) < range && Math.Abs(way.Z) < range;

    private static Vector3? PointOn(Transform plane, PointerEvent pointer) =>
        plane.Rect is { } rect && rect.ScreenToWorld(pointer.Position, pointer.PressCamera, out var point) ? point : null;

    private static (SceneObject? Place, float Distance) Nearest(SceneObject dragged, IEnumerable<SceneObject> places)
    {
        (SceneObject? Place, float Distance) nearest = (null, Farthest);
        foreach (var place in places)
        {
            var distance = Vector3.Distance(dragged.Transform.Position, place.Transform.Position);
            if (distance < nearest.Distance)
                nearest = (place, distance);
        }
        return nearest;
    }

    /// <summary>
    /// A miss assigns the default, which clears the earlier pick and so keeps later drag events
    /// from moving it.
    /// </summary>
    private void Pick(PointerEvent pointer) => (_dragged, _draggedTag) = PointOn(Transform, pointer) is { } point ? GetSelectObj(point) : default;

    private void Adopt(Transform parent, SceneObject child)
    {
        if (!m_IsResetParent)
            return;
        child.Transform.SetParent(parent, keepWorldPose: true);
        child.Transform.SetAsLastSibling();
    }

    private SceneObject? GetClosePlace(SceneObject dragged)
    {
        var home = _homes.GetValueOrDefault(dragged);
        // The object's own home is admitted although it is occupied, so that the object can be
        // dropped back there.
        var free = m_placeobjectlist.Keys.Where(place => m_placeobjectlist[place] == _draggedTag && (place == home || !_homes.ContainsValue(place)));
        var (best, distance) = Nearest(dragged, free);
        // Nearest reports Farthest when no place fits, so the object normally goes home in that
        // case too. With m_ignoreMaxLength, best stays null instead and the object remains where
        // it was dropped.
        if (distance > m_maxlength && !m_ignoreMaxLength)
            best = home;
        if (Nearest(dragged, m_placeobjectlist.Keys) is ({ } nearest, var gap))
        {
            // Success needs the nearest place of all to be the chosen one and not the old home.
            // Example with a limit of 0.5: the nearest place, at 0.3, has another tag and the next
            // fitting one is at 0.8, so the object goes home and the reason is TagAtypism.
            _hasCounted = nearest == best && nearest != home;
            _failType = nearest == best ? FailType.NoChange : WhyNot(nearest, gap, best is null ? 0 : _draggedTag);
        }
        return best;
    }

    private FailType WhyNot(SceneObject place, float distance, int tag)
    {
        if (distance >= m_maxlength)
            return FailType.CantFindNearbyPoint;
        if (m_placeobjectlist[place] != tag)
            return FailType.TagAtypism;
        return _homes.ContainsValue(place) ? FailType.PlacePoinIsOccupy : FailType.CantFindNearbyPoint;
    }

    private void LerpTools()
    {
        if (_gliding is { } moving && moving.IsAlive() && _target is { } target && target.IsAlive())
        {
            // At a speed of 20, a step of 0.02 s covers 40 % of the remaining way, so the glide
            // slows towards its end; the cap at 1 prevents overshooting.
            var share = Math.Min(1, Application.Clock.Delta * m_Speed);
            moving.Transform.Position = Vector3.Lerp(moving.Transform.Position, target.Transform.Position, share);
            if (!CheckIsEqual())
                return;
            Arrive(moving, target);
        }
        CancelCall(nameof(LerpTools));
        if (_dragged == _gliding)
            _dragged = null;
        _gliding = _target = null;
    }

    private void Arrive(SceneObject moving, SceneObject target)
    {
        moving.Transform.Position = target.Transform.Position;
        // Runs while _gliding and _target are still set, so the callback can read both through
        // GetSelectAndPlaceObj; parent and home change only afterwards.
        if (CallBackFun is { } tell)
            Guard.Run(tell, target);
        Adopt(target.Transform, moving);
        // The callback may have removed the object; recording a home then would keep the place
        // occupied by an object that is no longer registered.
        if (m_dragobjectlist.ContainsKey(moving))
            _homes[moving] = target;
    }
}
