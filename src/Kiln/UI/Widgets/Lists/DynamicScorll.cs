/*
 * Records the height of each item but gives objects only to a window of them, from _first to
 * _last. Setting totalCount fills the pool with the first items, measures the others in one hidden
 * object, and sizes the content to the sum. After that, OnScrollChange finds the item at the edge
 * of the view by its offset, and Recycle moves objects from one end of the window to the other.
 * Positions are chained from neighbour to neighbour, so the window moves one item at a time.
 */
using System.Numerics;
using Hearth;

/// <summary>A vertical list of items with different heights, shown with a fixed number of objects.</summary>
[ScriptVisible]
public class DynamicScorll : Behaviour
{
    public delegate void OnSetItemFunc(int index, SceneObject item);
    public delegate void OnSlider2Top();
    public delegate void OnSlider2Bottom();

    /// <summary>An item's height, and its object while it has one.</summary>
    [ScriptVisible]
    public record struct ItemInfo(float size, SceneObject? sceneObj);

    /// <summary>Where unused objects are parked, out of sight.</summary>
    private const float ParkingX = 10000;

    [Stored] public SceneObject? template;
    /// <summary>
    /// The pool does not grow while scrolling, so this many of the smallest items must still cover
    /// the view.
    /// </summary>
    [Stored] public int poolSize;
    [Stored] public float spacing;

    /// <summary>Fills an object, which must have its height on return. Spare objects get indices beyond the count.</summary>
    public OnSetItemFunc? onSetFunc;
    public OnSlider2Top? onSlider2Top;
    public OnSlider2Bottom? onSlider2Bottom;

    private readonly Dictionary<int, ItemInfo> _items = [];
    private readonly List<SceneObject> _pool = [];

    /// <summary>The end of each item including its gap, for the items measured so far.</summary>
    private readonly List<float> _ends = [];

    /// <summary>Filled once with each item that has no object, to measure its height.</summary>
    private SceneObject? _measure;
    private ScrollView? _scroll;
    private Vector4 _clip;
    private float _lastOffset;
    private int _first;
    private int _last;
    private int _count;
    private bool _isLoading;

    public int totalCount
    {
        get => _count;
        set
        {
            _count = value;
            LoadAllItem();
        }
    }

    private RectTransform Content => _scroll!.Content!;

    public void LoadAllItem()
    {
        (_lastOffset, _first, _last, _isLoading) = (0, 0, poolSize - 1, true);
        _items.Clear();
        _ends.Clear();
        foreach (var item in _pool)
            Place(item, ParkingX, 0);
        FindScrollView();
        Content.PinAt(ScrollViewTools.TopLeft);
        Content.AnchoredPosition = Vector2.Zero;

        var height = 0f;
        // With a pool of 8 and 5 items, objects 0 to 4 are placed and 5 to 7 are filled but
        // parked, ready for items added later. With 20 items, the second loop measures 8 to 19.
        for (var i = 0; i < poolSize; i++)
        {
            if (LoadItem(i) is not { } item)
                continue;
            _items[i] = Fill(i, item);
            Place(item, i < _count ? 0 : ParkingX, -height);
            if (i < _count)
                height += _items[i].size + spacing;
        }

        Content.SizeDelta = Content.SizeDelta with { Y = height };
        for (var i = _items.Count; i < _count; i++)
            AddItem(i);
        _isLoading = false;
    }

    /// <summary>
    /// The count rises only after the loop, so onSetFunc still reads the old totalCount meanwhile.
    /// Calls that onSetFunc makes while the list loads are ignored.
    /// </summary>
    public void AddItems(int count)
    {
        if (count < 1 || _isLoading)
            return;
        for (var i = 0; i < count; i++)
            AddItem(_count + i);
        _count += count;
    }

    /// <summary>
    /// Leaves the count to the caller. An index that owns a parked object gets it placed; for
    /// others the measuring object is filled, and only the height is kept.
    /// </summary>
    public void AddItem(int index)
    {
        if (ObjectOf(index) is { } item)
        {
            Remember(index, Fill(index, item));
            UpdateItemPosition(index, false);
        }
        else
            _items[index] = Fill(index, _measure ??= MakeMeasure()) with { sceneObj = null };
        Content.SizeDelta += new Vector2(0, _items[index].size + spacing);
    }

    public void ScrollToBottom()
    {
        if (!_isLoading)
            _scroll?.VerticalPosition = 0;
    }

    /// <summary>
    /// Fills the window's objects without measuring them again, so stored heights, positions and
    /// the content's length stay as they are.
    /// </summary>
    public void ReloadData()
    {
        for (var i = _first; i <= _last; i++)
            SetItemData(i, ObjectOf(i));
    }

    public Dictionary<int, ItemInfo> GetItems() => _items;

    public int GetCellsNum() => _items.Count;

    public bool ContainsKey(int index) => ObjectOf(index) is not null;

    public SceneObject? LoadItem(int index)
    {
        if (index < _pool.Count)
            return _pool[index];
        if (!template.IsAlive())
            return null;

        var item = Clone(template, Content.Transform);
        item.Name = $"{item.Name}_{index}";
        item.Transform.Rect!.PinAt(ScrollViewTools.TopLeft);
        // OnLateUpdate clips again only after the viewport has changed, so a new object needs its
        // clip here.
        Clip(item);
        _pool.Add(item);
        return item;
    }

    public void SetItemData(int index, SceneObject? item)
    {
        if (item is not null && onSetFunc is { } fill)
            Guard.Run(static (fill, entry) => fill(entry.Index, entry.Item), fill, (Index: index, Item: item));
    }

    public void OnScrollChange(Vector2 position)
    {
        if (_scroll is not { Horizontal: false, Vertical: true })
        {
            Log.Error("only slide vertically");
            return;
        }

        var view = _scroll.Viewport.Rect.Height;
        var range = Content.Rect.Height - view;
        if (range <= 0)
            return;

        // position.Y is 1 at the top and 0 at the bottom: with a content of 1000 and a view of
        // 400, 0.75 means an offset of 150.
        var offset = (1 - position.Y) * range;
        if (offset < _lastOffset)
        {
            // Arguments are evaluated from left to right: a window of 3 to 10 calls Recycle(10, 2)
            // and becomes 2 to 9. Scrolling down, it calls Recycle(3, 11) and becomes 4 to 11.
            for (var top = GetIdxByOffset(offset); top < _first && !ContainsKey(_first - 1);)
                Recycle(_last--, --_first);
        }
        else
        {
            for (var bottom = GetIdxByOffset(offset + view); _last < bottom && bottom < _count && !ContainsKey(_last + 1);)
                Recycle(_first++, ++_last);
        }

        if (offset <= 0)
            onSlider2Top?.Invoke();
        if (offset >= range)
            onSlider2Bottom?.Invoke();
        _lastOffset = offset;
    }

    public int GetIdxByOffset(float offset)
    {
        if (offset <= 0)
            return 0;
        while (_ends.Count < _items.Count && (_ends.Count == 0 || _ends[^1] < offset))
            _ends.Add((_ends.Count == 0 ? 0 : _ends[^1]) + _items.GetValueOrDefault(_ends.Count).size + spacing);
        // Heights of 50, 70 and 30 with a spacing of 10 end at 60, 140 and 180. An offset of 100
        // is not among them, so the search returns the complement of 1, the first item ending
        // beyond it. An offset past the last end is held to the last item.
        var index = _ends.BinarySearch(offset);
        return Math.Min(index < 0 ? ~index : index, _items.Count - 1);
    }

    /// <summary>
    /// Y falls downwards. With a spacing of 10 and a neighbour at -130, an item of height 50 goes
    /// above it to -70; below a neighbour of height 70 it goes to -210. If the neighbour has no
    /// object, the item is not moved.
    /// </summary>
    public void UpdateItemPosition(int index, bool above)
    {
        if (ObjectOf(index) is not { } item)
            return;
        if (index == 0)
            Place(item, 0, 0);
        else if (ObjectOf(above ? index + 1 : index - 1)?.Transform.Rect is { } neighbour)
            Place(item, 0, neighbour.AnchoredPosition.Y + (above ? _items[index].size + spacing : -_items[index - 1].size - spacing));
    }

    protected override void OnCreated() => FindScrollView();

    /// <summary>The texts' clips are in world coordinates, so they follow the list to another place or size.</summary>
    protected override void OnLateUpdate()
    {
        if (_scroll is null)
            return;
        var clip = ClipValues.Of(_scroll.Viewport);
        if (clip == _clip)
            return;
        _clip = clip;
        foreach (var item in _pool)
            Clip(item);
    }

    protected override void OnDestroyed()
    {
        Destroy(_measure);
        foreach (var item in _pool)
            Destroy(item);
        _pool.Clear();
    }

    private static void Place(SceneObject item, float x, float y) => item.Transform.Rect!.AnchoredPosition = new Vector2(x, y);

    private void Clip(SceneObject item)
    {
        foreach (var text in UICommonTools.GetComponentsInChildren<EmojiText>(item.Transform))
            text.setClip(_scroll!.Viewport);
    }

    private void FindScrollView()
    {
        // OnCreated and LoadAllItem both call this, in either order; the check keeps the handler
        // from being added twice.
        if (_scroll is not null)
            return;
        _scroll = GetComponent<ScrollView>();
        _scroll?.Changed.Add(OnScrollChange);
    }

    private SceneObject? ObjectOf(int index) => _items.GetValueOrDefault(index).sceneObj;

    private ItemInfo Fill(int index, SceneObject item)
    {
        SetItemData(index, item);
        return new ItemInfo(item.Transform.Rect!.Rect.Height, item);
    }

    private void Remember(int index, ItemInfo item)
    {
        // A changed height shifts this end and all later ones, so they are dropped, and
        // GetIdxByOffset sums them again when it needs them.
        if (index < _ends.Count && item.size != _items[index].size)
            _ends.RemoveRange(index, _ends.Count - index);
        _items[index] = item;
    }

    private void Recycle(int from, int to)
    {
        if (ObjectOf(from) is not { } item)
            return;
        Remember(to, Fill(to, item));
        _items[from] = _items[from] with { sceneObj = null };
        UpdateItemPosition(to, above: to < from);
    }

    private SceneObject MakeMeasure()
    {
        var measure = Clone(template!, Content.Transform);
        measure.Name = "temp_template";
        Place(measure, ParkingX, 0);
        return measure;
    }
}
