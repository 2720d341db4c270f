using System.Text;
using Hearth;
using Net;
using zr.protocol;

namespace zr.ui.wui;

/// <summary>A button that opens a web page with the odds of a draw.</summary>
[ScriptVisible]
public class UIProbabilityPublish : Behaviour
{
    private string _page = "";
    private uint _system;

    public void SetOpenURL(string url) => _page = url;

    /// <summary>Sets the system for which the server may send another page.</summary>
    public void SetSysID(uint sys_id) => _system = sys_id;

    /// <summary>Called with the server's messages by the script that sets the system.</summary>
    public void HandleReceiveURL(ushort protocol, byte[] data)
    {
        if (protocol != NetMsg.MSG_KR_PROB_URL || S2CPackBase.DeserializePack<S2CKrProbUrl>(data) is not { } reply)
            return;
        if (reply.sys_id == _system && reply.url.Count > 0)
            _page = Encoding.UTF8.GetString(reply.url[0]);
    }

    public void OnClickShowBtn() => UIWidgetHelp.OpenPage(_page);

    protected override void OnCreated()
    {
        if (UIHelper.FindChild(SceneObject, "ShowButton")?.GetComponent<Button>() is not { } button)
            return;
        button.Clicked.RemoveAll();
        button.Clicked.Add(OnClickShowBtn);
    }
}
