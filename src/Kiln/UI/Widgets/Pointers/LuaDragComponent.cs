using Hearth;

/// <summary>Notifies scripts when a drag begins and ends on its object.</summary>
[ScriptVisible]
public class LuaDragComponent : Behaviour, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    public Action? CbOnBeginDrag;
    public Action? CbOnEndDrag;

    public void OnBeginDrag(PointerEvent pointer) => CbOnBeginDrag?.Invoke();

    /// <summary>Without this method, objects behind would receive the drag.</summary>
    public void OnDrag(PointerEvent pointer)
    {
    }

    public void OnEndDrag(PointerEvent pointer) => CbOnEndDrag?.Invoke();
}
