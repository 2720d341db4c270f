using Hearth;

/// <summary>Notifies scripts when a drag begins and ends on its object.</summary>
[ScriptVisible]
public class LuaDragComponent : Behaviour, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    public Action? CbOnBeginDrag;
    public Action? CbOnEndDrag;

    public void OnBeginDrag(PointerEvent pointer) => CbOnBeginDrag?.Invoke();

    /// <summary>Does nothing: scripts only hear of a drag's beginning and end.</summary>
    public void OnDrag(PointerEvent pointer)
    {
    }

    public void OnEndDrag(PointerEvent pointer) => CbOnEndDrag?.Invoke();
}
