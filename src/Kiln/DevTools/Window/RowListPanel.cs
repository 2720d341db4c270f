using Hearth;
using Kiln;

namespace zr.debug;

/// <summary>An entry of a <see cref="RowListPanel{T}"/>.</summary>
public class RowInfo
{
    /// <summary>The entry's row; null until the panel is shown.</summary>
    public SceneObject? obj;
}

/// <summary>Hands out the entries of a <see cref="RowListPanel{T}"/>: those put into its list, or else new ones.</summary>
public class RowPool<T> where T : RowInfo, new()
{
    public readonly List<T> list = [];

    public T Get()
    {
        if (list is not [.., var last])
            return new T();
        list.RemoveAt(list.Count - 1);
        return last;
    }

    public virtual void Free(T info) => info.obj = null;
}

/// <summary>A panel that lists the last hundred entries, and follows the newest while the view is at its end.</summary>
/// <param name="templateName">Name of the rows' template in the window's cache.</param>
public abstract class RowListPanel<T>(SceneObject panel, DebugWindow debug, string templateName, RowPool<T> pool) : DebugBasePanel(panel, debug)
    where T : RowInfo, new()
{
    public const int MAX_COUNT = 100;

    private const float ReleaseSeconds = 10, NearTheEnd = 0.1f;

    /// <summary>Frames that the layout needs to take in the new rows.</summary>
    private const int FramesBeforeScrolling = 5;

    /// <summary>Maximum number of characters drawn per entry.</summary>
    private const int LongestRow = 3000;

    private readonly string _templateName = templateName;
    private readonly RowPool<T> _pool = pool;
    private ScrollView _view = null!;
    private Transform _rows = null!;

    /// <summary>Null while no scrolling is due.</summary>
    private int? _framesWaited;

    /// <summary>Entries, oldest first.</summary>
    public List<T> logList { get; } = [];

    public override void OnLoadFinish()
    {
        var template = panel.Part("ScrollView/Viewport/Content/ItemTemplate");
        template.SetActive(false);
        cache.AddTemplate(_templateName, template, ReleaseSeconds);
        (_view, _rows) = (panel.Part<ScrollView>("ScrollView"), template.Transform.Parent!);
        panel.OnClick("BtnClear", ClearAllLogs);
        panel.OnClick("BtnCopy", () => EditorInterface.CopyToClipboard(string.Concat(logList.Select(info => TextOf(info) + "\n"))));
    }

    public override void Update()
    {
        if (!(++_framesWaited > FramesBeforeScrolling))
            return;
        _view.VerticalPosition = 0;
        _framesWaited = null;
    }

    public override void OnShowPanel()
    {
        ScrollToBottom();
        for (var i = 0; i < logList.Count; i++)
        {
            logList[i].obj?.Transform.SiblingIndex = i;
            AddTemplate(logList[i], i);
        }
    }

    public void ScrollToBottom() => _framesWaited = 0;

    public virtual void ClearAllLogs()
    {
        logList.ForEach(Free);
        logList.Clear();
    }

    /// <summary>Makes room for one more entry.</summary>
    public void FreeLogList()
    {
        if (logList.Count < MAX_COUNT)
            return;
        Free(logList[0]);
        logList.RemoveAt(0);
    }

    /// <summary>Gives an entry its row, unless it has one.</summary>
    public void AddTemplate(T info, int index)
    {
        if (info.obj != null || cache.GetTemplate(_templateName, _rows, true) is not { } row)
            return;

        var (label, text) = (row.GetComponent<Label>()!, TextOf(info));
        (label.RichText, label.Color) = (false, ColorOf(info));
        label.Text = text.Length > LongestRow ? text[..LongestRow] + "…" : text;
        row.Transform.SiblingIndex = index;
        info.obj = row;
        if (_view.VerticalPosition < NearTheEnd || _rows.Rect!.Rect.Height <= _view.Viewport.Rect.Height)
            ScrollToBottom();
    }

    protected abstract string TextOf(T info);

    protected abstract Color ColorOf(T info);

    /// <summary>A new entry, to be filled and then appended.</summary>
    protected T NewEntry()
    {
        FreeLogList();
        return _pool.Get();
    }

    protected void Append(T info)
    {
        logList.Add(info);
        if (isShow)
            AddTemplate(info, logList.Count - 1);
    }

    private void Free(T info)
    {
        if (info.obj != null)
            cache.FreeTemplate(_templateName, info.obj);
        _pool.Free(info);
    }
}
