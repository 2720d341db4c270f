/*
 * Shows the chosen option in a caption and, when clicked, opens a list cloned from the template.
 * Open first lays a full-canvas blocker under the list, then fills the list with one clone of the
 * model entry per option and fits its height and position. A changed toggle in an entry leads to
 * Choose, which sets Value and closes the list; a click on the blocker or disabling the control
 * only closes it. The list and blocker exist only while it is open, and Close destroys both.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Lets the player choose one entry from a list that opens.</summary>
/// <remarks>The template contains "Viewport/Content" with one child, a toggle with a label, which is the model for all entries.</remarks>
public class Dropdown : Selectable, IPointerClickHandler
{
    private const string ListName = "Dropdown List";
    private const string BlockerName = "Blocker";

    /// <summary>Sorting order of the list, above all windows; its blocker is right below it.</summary>
    private const int ListOrder = 30000;

    /// <summary>
    /// Kept as assigned, without clamping; the getter limits it to the current options.
    /// </summary>
    private int _value;
    private SceneObject? _list;
    private SceneObject? _blocker;

    public sealed class Option
    {
        [Stored] public string Text { get; set; } = "";

        [Stored] public Sprite? Picture { get; set; }
    }

    [Stored] public List<Option> Options { get; private set; } = [];

    [Stored] public RectTransform? Template { get; set; }

    /// <summary>Label that shows the chosen entry.</summary>
    [Stored] public Label? Caption { get; set; }

    [Stored] public Image? CaptionPicture { get; set; }

    /// <summary>Index of the chosen entry.</summary>
    [Stored]
    public int Value
    {
        // With three options, a stored 7 reads as 2, and with none it reads as 0. Outside a scene
        // the raw number is returned, so it does not depend on the options being filled.
        get => SceneObject.IsInScene ? Math.Clamp(_value, 0, Math.Max(Options.Count - 1, 0)) : _value;
        set
        {
            // Clamped values are compared, so going from 2 to 9 with three options does not invoke
            // Changed.
            var old = Value;
            _value = value;
            if (!SceneObject.IsInScene)
                return;
            ShowChoice();
            if (Value != old)
                Changed.Invoke(Value);
        }
    }

    [Stored] public UiEvent<int> Changed { get; private set; } = new();

    public bool IsOpen => _list.IsAlive();

    /// <summary>Replaces all entries and updates the shown choice.</summary>
    public void SetOptions(IEnumerable<string> texts)
    {
        Options.Clear();
        Options.AddRange(texts.Select(text => new Option { Text = text }));
        ShowChoice();
    }

    /// <summary>Updates the shown choice; call it after changing entries in place.</summary>
    public void ShowChoice()
    {
        // Without options Value is 0, which is not below the count, so the caption is emptied and
        // the picture disabled.
        var choice = Value < Options.Count ? Options[Value] : null;
        if (Caption.IsAlive())
            Caption.Text = choice?.Text ?? "";
        if (!CaptionPicture.IsAlive())
            return;
        CaptionPicture.Sprite = choice?.Picture;
        CaptionPicture.Enabled = choice?.Picture is not null;
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (Interactable)
            Open();
    }

    public void Open()
    {
        if (IsOpen || !Template.IsAlive() || Rect.Canvas?.Root is not { } root)
            return;
        // The blocker and list get their own canvases, so sorting order rather than place in the
        // hierarchy puts them on top.
        _blocker = CreateBlocker(root);
        _list = Clone(Template.SceneObject, Template.Transform.Parent);
        _list.Name = ListName;
        Raise(_list, root, ListOrder);
        // OnCreated deactivates the template, so its clone has to be activated.
        _list.SetActive(true);
        FillList(_list);
        KeepOnScreen(_list.Transform.Rect!, root.Transform.Rect!);
    }

    public void Close()
    {
        Destroy(_list);
        Destroy(_blocker);
        _list = _blocker = null;
    }

    protected internal override void OnCreated()
    {
        if (Template.IsAlive())
            Template.SceneObject.SetActive(false);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowChoice();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    /// <summary>
    /// The raycaster is needed because a canvas of its own takes no hits through the raycaster of
    /// the canvas above.
    /// </summary>
    private static void Raise(SceneObject target, Canvas root, int order)
    {
        var canvas = target.GetOrAddComponent<Canvas>();
        canvas.OverrideSorting = true;
        canvas.SortingLayer = root.SortingLayer;
        canvas.SortingOrder = order;
        target.GetOrAddComponent<GraphicRaycaster>();
    }

    /// <summary>
    /// Anchors from zero to one with no extra size make the blocker cover the root canvas, so a
    /// click beside the list reaches its button.
    /// </summary>
    private SceneObject CreateBlocker(Canvas root)
    {
        var blocker = new SceneObject(BlockerName, root.Transform) { Layer = root.SceneObject.Layer };
        var button = blocker.AddComponent<Button>();
        blocker.AddComponent<TouchArea>();
        var rect = blocker.Transform.Rect!;
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta, rect.AnchoredPosition) =
            (Vector2.Zero, Vector2.One, Vector2.Zero, Vector2.Zero);
        Raise(blocker, root, ListOrder - 1);
        button.Clicked.Add(Close);
        return blocker;
    }

    private void FillList(SceneObject list)
    {
        var content = list.Transform.Find("Viewport/Content");
        if (content is null || content.ChildCount == 0)
        {
            Log.Error($"the template of the drop-down {Name} has no entry below \"Viewport/Content\"");
            return;
        }
        // The first child serves as the model for each clone and is hidden afterwards, so it does
        // not show as an extra entry.
        var model = content.GetChild(0).SceneObject;
        var height = model.Transform.Rect?.Rect.Height ?? 0;
        for (var i = 0; i < Options.Count; i++)
            AddEntry(Clone(model, content), i, height);
        model.SetActive(false);
        if (content.Rect is { } rect && rect.Group is null)
            rect.SetSize(1, height * Options.Count);
        ShrinkToEntries(list.Transform.Rect!, content.Parent!.Rect!, height * Options.Count);
    }

    /// <summary>Shrinks the list to its entries; the template's height is the maximum.</summary>
    private static void ShrinkToEntries(RectTransform list, RectTransform viewport, float entries)
    {
        // With a viewport of 200, a list of 210 and entries totalling 90, 110 is unused and the
        // list shrinks to 100. Longer content leaves the height alone.
        var unused = viewport.Rect.Height - entries;
        if (unused > 0)
            list.SetSize(1, list.Rect.Height - unused);
    }

    /// <summary>Moves the list up if it would extend below the canvas.</summary>
    private static void KeepOnScreen(RectTransform list, RectTransform canvas)
    {
        // The list's lower edge is converted to canvas space through world space. If it lies at
        // -400 and the canvas ends at -360, the list moves up by 40; otherwise by 0.
        var bottom = canvas.Transform.PointToLocal(list.Transform.PointToWorld(new Vector3(0, list.Rect.Y, 0))).Y;
        list.AnchoredPosition += new Vector2(0, Math.Max(canvas.Rect.Y - bottom, 0));
    }

    private void AddEntry(SceneObject entry, int index, float height)
    {
        var option = Options[index];
        entry.Name = $"Item {index}: {option.Text}";
        entry.SetActive(true);
        // Entries follow each other without gaps: at height 30, entry 2 starts 60 from the edge.
        if (entry.Transform.Rect is { } rect)
            rect.PlaceFromEdge(1, index * height, height);
        if (entry.GetComponentInChildren<Label>(includeInactive: true) is { } label)
            label.Text = option.Text;
        if (entry.GetComponentInChildren<Toggle>(includeInactive: true) is not { } toggle)
            return;
        // The state is set before the handler is added, so marking the current entry does not
        // choose it and close the list.
        toggle.IsOn = index == Value;
        // The new state is ignored: switching off the entry already chosen picks it again, which
        // closes the list without invoking Changed.
        toggle.Changed.Add(_ => Choose(index));
    }

    private void Choose(int index)
    {
        // Handlers of Changed run inside this assignment, while the list is still open.
        Value = index;
        Close();
    }
}
