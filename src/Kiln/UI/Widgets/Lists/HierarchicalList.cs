/*
 * Keeps one object per header, and entry objects only for the open header, as its children.
 * SetData and ChooseItem change the state and let UpdateList bring all objects in line with it;
 * ClickHeader and ClickEntry refresh just the nodes they affect. Append and Trim add and remove
 * nodes at the end of either list, and removed nodes wait in the spare stacks for reuse.
 * OnChooseCallback reports the open header and the chosen entry after a change, though not after
 * SetData or when a click closes a header.
 */
using System.Collections;
using System.Numerics;
using Hearth;

/// <summary>A list of headers; the open one shows its entries. An index of -1 means none.</summary>
[ScriptVisible]
public class HierarchicalList : Behaviour
{
    private const int MostSpareNodes = 10;

    /// <summary>Parent for the spare nodes of all lists.</summary>
    private static SceneObject? _cacheRoot;

    [Stored] public SceneObject? firstNodeTemplate;
    [Stored] public SceneObject? secondNodeTemplate;
    [Stored] public int firstNodePoolSize;
    [Stored] public int secondNodePoolSize;

    /// <summary>Called with a header, its index, and whether it is open.</summary>
    public Action<SceneObject, int, bool>? UpdateFirstNodeCallback;

    /// <summary>Called with an entry, its header's index and its own, and whether it is chosen.</summary>
    public Action<SceneObject, int, int, bool>? UpdateSecondNodeCallback;
    /// <summary>
    /// Asked only when a click opens a header that has entries and DefaultChoose is set; without
    /// it, entry 0 is chosen.
    /// </summary>
    public Func<int, int>? GetDefultChooseSecond;
    public Action<int, int>? OnChooseCallback;

    private readonly List<SceneObject> _headers = [];
    private readonly List<SceneObject> _entries = [];
    private readonly Stack<SceneObject> _spareHeaders = [];
    private readonly Stack<SceneObject> _spareEntries = [];
    private List<int> _entryCounts = [];
    private int _headerCount;
    private int _open = -1;
    private int _chosen = -1;

    /// <summary>Whether opening a header also chooses one of its entries.</summary>
    [Stored] public bool DefaultChoose { get; set; }

    /// <summary>Despite its name, true lets a click on the chosen entry clear the choice.</summary>
    [Stored] public bool CantCancel { get; set; } = true;

    /// <summary>
    /// True lets a click on the open header close it.
    /// </summary>
    [Stored] public bool CanCancelFirst { get; set; } = true;

    public void SetData(int firstNodeCount, List<int> secondNodeCounts)
    {
        (_headerCount, _entryCounts, _open, _chosen) = (firstNodeCount, [.. secondNodeCounts], -1, -1);
        // Entries are children of the open header, so they leave first; otherwise a surplus header
        // would take them along to the spares.
        Trim(_entries, _spareEntries, 0);
        UpdateList();
    }

    /// <summary>Opens a header and chooses one of its entries. An index below -1 leaves the header or the entry as it is.</summary>
    public void ChooseItem(int first, int second)
    {
        var before = (_open, _chosen);
        if (first >= -1 && first != _open)
        {
            // Entries get their parent only in Append, so those of the former header must be
            // removed before another one opens.
            Trim(_entries, _spareEntries, 0);
            _open = first;
        }

        if (second >= -1)
            _chosen = second;
        if (before == (_open, _chosen))
            return;
        UpdateList();
        OnChooseCallback?.Invoke(_open, _chosen);
    }

    public void UpdateList()
    {
        for (var i = 0; i < _headerCount; i++)
        {
            if (i == _headers.Count)
                Append(_headers, _spareHeaders.TryPop(out var spare) ? spare : MakeHeader(), firstNodeTemplate!.Transform.Parent, ClickHeader);
            ShowHeader(_headers[i], i, i == _open);
        }

        Trim(_headers, _spareHeaders, _headerCount);
        UpdateEntries();
    }

    public SceneObject? GetFirstNode(int index) => _headers.ElementAtOrDefault(index);

    /// <summary>Returns the chosen entry's object; null for any other entry.</summary>
    public SceneObject? GetSecondNode(int first, int second) => (first, second) == (_open, _chosen) ? _entries.ElementAtOrDefault(second) : null;

    public void ScrollTo(int first, int second) => StartRoutine(ScrollAfterLayout(first, second));

    protected override void OnCreated()
    {
        foreach (var template in new[] { firstNodeTemplate, secondNodeTemplate })
        {
            // Changing the templates here gives the clones made afterwards a Button and no Toggle.
            DestroyNow(template?.GetComponent<Toggle>());
            template?.GetOrAddComponent<Button>();
        }

        // The pool sizes only reserve room in the stacks; nodes are created when they are first
        // needed.
        _spareHeaders.EnsureCapacity(firstNodePoolSize);
        _spareEntries.EnsureCapacity(secondNodePoolSize);
    }

    protected override void OnStart()
    {
        firstNodeTemplate?.SetActive(false);
        secondNodeTemplate?.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        foreach (var node in _headers.Concat(_entries).Where(node => node.IsAlive()))
            node.GetComponent<Button>()?.Clicked.RemoveAll();
        // Spare nodes hang under a root that outlives the scene, so they would stay behind if they
        // were not destroyed here.
        foreach (var node in _spareHeaders.Concat(_spareEntries))
            Destroy(node);
        _headers.Clear();
        _entries.Clear();
        _spareHeaders.Clear();
        _spareEntries.Clear();
    }

    private static void Append(List<SceneObject> nodes, SceneObject node, Transform? parent, Action<int> click)
    {
        // The click handler captures this index for as long as the node stays in the list. That
        // holds because Trim removes nodes from the end only, so the others never move up.
        var index = nodes.Count;
        node.Name = CellNames.Of(index);
        node.Transform.SetParent(parent);
        (node.Transform.LocalPosition, node.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        node.SetActive(true);
        node.GetOrAddComponent<Button>().Clicked.Add(() => click(index));
        nodes.Add(node);
    }

    private static void Trim(List<SceneObject> nodes, Stack<SceneObject> spares, int count)
    {
        // Trimming 15 nodes to 0 with an empty stack keeps nodes 14 to 5 as spares and destroys 4
        // to 0. A negative count is treated as 0.
        for (var i = nodes.Count - 1; i >= Math.Max(count, 0); i--)
        {
            var node = nodes[i];
            nodes.RemoveAt(i);
            // A reused node gets a new handler in Append; the old one would report its former
            // index as well.
            node.GetComponent<Button>()?.Clicked.RemoveAll();
            node.SetActive(false);
            if (!_cacheRoot.IsAlive())
                _cacheRoot = new SceneObject("HierarchicalListCacheRoot") { KeptAcrossScenes = true };
            node.Transform.SetParent(_cacheRoot.Transform);
            if (spares.Count < MostSpareNodes)
                spares.Push(node);
            else
                Destroy(node);
        }
    }

    private SceneObject MakeHeader()
    {
        var header = Clone(firstNodeTemplate!);
        // The entry template may sit inside the header template, and then each cloned header
        // brings a copy of it that must go.
        if (secondNodeTemplate is not null)
            DestroyNow(UICommonTools.FindChild(header, secondNodeTemplate.Name));
        return header;
    }

    private void UpdateEntries()
    {
        // With no header open, the index is -1 and the lookup returns null.
        if (GetFirstNode(_open) is not { } header)
            return;
        var count = _entryCounts.ElementAtOrDefault(_open);
        for (var i = 0; i < count; i++)
        {
            if (i == _entries.Count)
                Append(_entries, _spareEntries.TryPop(out var spare) ? spare : Clone(secondNodeTemplate!), header.Transform, ClickEntry);
            ShowEntry(_entries[i], _open, i, i == _chosen);
        }

        Trim(_entries, _spareEntries, count);
    }

    private void ShowHeader(SceneObject header, int index, bool isOpen)
    {
        if (UpdateFirstNodeCallback is { } fill)
            Guard.Run(static (fill, node) => fill(node.Header, node.Index, node.IsOpen), fill, (Header: header, Index: index, IsOpen: isOpen));
    }

    private void ShowEntry(SceneObject entry, int header, int index, bool isChosen)
    {
        if (UpdateSecondNodeCallback is { } fill)
            Guard.Run(static (fill, node) => fill(node.Entry, node.Header, node.Index, node.IsChosen), fill,
                (Entry: entry, Header: header, Index: index, IsChosen: isChosen));
    }

    private void ClickHeader(int index)
    {
        if (index == _open && !CanCancelFirst)
            return;
        Trim(_entries, _spareEntries, 0);
        if (GetFirstNode(_open) is { } closing)
            ShowHeader(closing, _open, false);
        _open = index == _open ? -1 : index;
        // Closing ends here: _chosen keeps its value, and the next header opened by a click sets
        // it anew.
        if (_open < 0)
            return;

        _chosen = DefaultChoose && _entryCounts.ElementAtOrDefault(index) > 0 ? GetDefultChooseSecond?.Invoke(index) ?? 0 : -1;
        ShowHeader(_headers[index], index, true);
        UpdateEntries();
        ScrollTo(index, -1);
        OnChooseCallback?.Invoke(_open, _chosen);
    }

    private void ClickEntry(int index)
    {
        if (index == _chosen && !CantCancel)
            return;
        // Must run before _chosen changes, since GetSecondNode returns an object for the chosen
        // entry only.
        if (GetSecondNode(_open, _chosen) is { } former)
            ShowEntry(former, _open, _chosen, false);
        _chosen = index == _chosen ? -1 : index;
        if (_chosen >= 0)
            ShowEntry(_entries[index], _open, index, true);
        OnChooseCallback?.Invoke(_open, _chosen);
    }

    private IEnumerator ScrollAfterLayout(int first, int second)
    {
        // Entries just added have their final places only after layout. The node is looked up
        // after the wait, because the list may have changed by then.
        yield return new Hearth.WaitForEndOfFrame();
        var node = second == -1 ? GetFirstNode(first) : GetSecondNode(first, second);
        if (node?.Transform.Rect is not { } target || GetComponent<ScrollView>() is not { Content: { } content, Viewport: var view })
            yield break;
        var (shown, wanted) = (HeightsIn(view, view), HeightsIn(view, target));
        // A node that is wholly visible causes no scrolling. Otherwise its top is brought to the
        // top of the view: with the view from -300 to 0 and the node from -360 to -310, the
        // content moves up by 310.
        if (wanted.Bottom < shown.Bottom || wanted.Top > shown.Top)
            content.AnchoredPosition += new Vector2(0, shown.Top - wanted.Top);
    }

    /// <summary>
    /// Both rectangles are converted to the same local space, so that their heights can be compared
    /// and the difference applied to the content.
    /// </summary>
    private static (float Bottom, float Top) HeightsIn(RectTransform space, RectTransform rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return (space.Transform.PointToLocal(corners[0]).Y, space.Transform.PointToLocal(corners[2]).Y);
    }
}
