using System.Text;
using Hearth;
using Kiln;
using Net;
using zr.protocol;

namespace zr;

/// <remarks>The device data that the game server receives.</remarks>
public partial class ControlServerLogHelper
{
    public static void SendMobileInfo()
    {
        var message = new C2SAccPhoneInfo();
        CreatePkgAccPhoneInfos(message.info);
        NetClient.BaseClient.SendData(NetMsg.MSG_ACC_PHONE_INFO, message);
    }

    public static void CreatePkgAccPhoneInfos(List<PkgAccPhoneInfo> list)
    {
        var device = Application.Device;
        list.Clear();
        Add("platform", Config.PlatformName);
        Add("sys_ver", device.OperatingSystem);
        Add("model", device.Model);
        Add("chip", $"{device.ProcessorCount}#{device.ProcessorMegahertz}#{device.ProcessorType}#{device.Graphics.Name}");
        Add("imei", Bridge.getPhoneIMEI());
        Add("imsi", Bridge.getPhoneIMSI());
        Add("mac", Bridge.getPhoneMAC());
        // The servers use this spelling too.
        Add("grahics", Text(QualitySetting.GraphicLevel));
        Add("summon", GlobalSettings.Instance.SummonMonsterVisible ? "1" : "0");
        Add("player", Text(GlobalSettings.Instance.MaxPlayerCount));
        Add("net", Text((int)device.Reachability));
        Add("screen", $"{Application.Screen.Width}*{Application.Screen.Height}");
        Add("device_mark", Config.DeviceMark);
        Add("appid", Text(Config.AppId));
        if (Login.ServerInfo is { } server)
        {
            Add("control_id", Text(server.ServerId));
            Add("server_name", server.Name);
        }

        Add("did", Bridge.getSDKDeviceID());
        Add("idfa", Bridge.GetPhoneIDFA());
        foreach (var (key, value) in JsonText.ParseObject(LuaScriptMgr.Instance.Ask<string>("GetExtendPhoneInfo")) ?? [])
            Add(key, value?.ToString() ?? "");
        if (Const.Region == RegionType.SEASIA)
            Add("language", Text(TranslateManager.Instance.ConvertToServerLang(Const.Language)));
        if (Const.Region == RegionType.KOREA)
            Add("os_ext", Application.Program.Identifier);

        // Logs only the keys: the values identify the player's device.
        GameDebug.Log("device record: " + string.Join(' ', list.Select(pair => Encoding.UTF8.GetString(pair.key!))));

        void Add(string key, string value) =>
            list.Add(new PkgAccPhoneInfo { key = Encoding.UTF8.GetBytes(key), val = Encoding.UTF8.GetBytes(value) });
    }
}
