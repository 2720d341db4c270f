using Hearth;

namespace zr.ui;

/// <summary>Tells the scripts where on the screen a map was clicked.</summary>
[ScriptVisible]
public class MiniMapCom : Behaviour, IPointerClickHandler
{
    public void OnPointerClick(PointerEvent pointer) =>
        ClientEventMgr.FireWith(ClientEvent.CE_MINI_MAP_COM_POS, pointer.Position);
}
