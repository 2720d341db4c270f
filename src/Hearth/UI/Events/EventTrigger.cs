namespace Hearth;

/// <summary>Calls listeners for each kind of event, set in a template or by code.</summary>
public class EventTrigger : UiBehaviour, IPointerEnterHandler, IPointerExitHandler, IPointerDownHandler, IPointerUpHandler,
    IPointerClickHandler, IBeginDragHandler, IDragHandler, IEndDragHandler, ISelectHandler, IDeselectHandler
{
    /// <summary>The listeners of one kind of event.</summary>
    public sealed class Entry
    {
        [Stored] public PointerEventKind Kind { get; set; }

        [Stored] public UiEvent<PointerEvent?> Callbacks { get; private set; } = new();
    }

    [Stored] public List<Entry> Entries { get; private set; } = [];

    /// <summary>The listeners for one kind of event; created on first use.</summary>
    public UiEvent<PointerEvent?> On(PointerEventKind kind)
    {
        var entry = Find(kind);
        if (entry is null)
            Entries.Add(entry = new Entry { Kind = kind });
        return entry.Callbacks;
    }

    public virtual void OnPointerEnter(PointerEvent pointer) => Raise(PointerEventKind.Enter, pointer);

    public virtual void OnPointerExit(PointerEvent pointer) => Raise(PointerEventKind.Exit, pointer);

    public virtual void OnPointerDown(PointerEvent pointer) => Raise(PointerEventKind.Down, pointer);

    public virtual void OnPointerUp(PointerEvent pointer) => Raise(PointerEventKind.Up, pointer);

    public virtual void OnPointerClick(PointerEvent pointer) => Raise(PointerEventKind.Click, pointer);

    public virtual void OnBeginDrag(PointerEvent pointer) => Raise(PointerEventKind.BeginDrag, pointer);

    public virtual void OnDrag(PointerEvent pointer) => Raise(PointerEventKind.Drag, pointer);

    public virtual void OnEndDrag(PointerEvent pointer) => Raise(PointerEventKind.EndDrag, pointer);

    public virtual void OnSelect(PointerEvent? pointer) => Raise(PointerEventKind.Select, pointer);

    public virtual void OnDeselect(PointerEvent? pointer) => Raise(PointerEventKind.Deselect, pointer);

    /// <summary>Whether the trigger handles a kind of event. Drags without listeners are left to the scroll view around it.</summary>
    internal bool Takes(PointerEventKind kind) =>
        kind is not (PointerEventKind.BeginDrag or PointerEventKind.Drag or PointerEventKind.EndDrag) || Find(kind) is not null;

    private Entry? Find(PointerEventKind kind)
    {
        foreach (var entry in Entries)
            if (entry.Kind == kind)
                return entry;
        return null;
    }

    private void Raise(PointerEventKind kind, PointerEvent? pointer) => Find(kind)?.Callbacks.Invoke(pointer);
}
