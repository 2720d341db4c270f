/*
 * Builds a JSON message about the role and hands it to the SDK through the bridge. The short
 * overload collects the values from the login information, the local player and the control
 * server's clock; the long one checks whether actions are disabled, then serializes and sends.
 */
using System.Globalization;
using Newtonsoft.Json;
using zr;

/// <remarks>Sends the player's role to the publisher's SDK.</remarks>
public partial class SDKControler
{
    /// <summary>Codes for what has just happened to the role.</summary>
    public const int RoleLogin = 1;
    public const int RoleCreated = 2;
    public const int RoleEnterGame = 3;
    public const int RoleLevelUp = 4;
    public const int RoleLogout = 5;

    public void sendRoleInfo2SDK(int dataType)
    {
        var login = Config.LoginInfo;
        // Without a server, its id and name go out as empty text. The level-up time is the moment
        // of this call, whatever the code.
        sendRoleInfo2SDK(
            dataType, login.ServerInfo?.ServerId.ToString(CultureInfo.InvariantCulture) ?? "", login.ServerInfo?.Name ?? "",
            login.RId, login.Job, login.Name, login.Level,
            LocalPlayerManager.Instance.Diamond.ToString(CultureInfo.InvariantCulture), login.CreateRoleTime,
            ControlServerLogHelper.ServerOrDeviceTime.ToString(CultureInfo.InvariantCulture), "0", login.AccName);
    }

    /// <summary>
    /// Parameter names become the JSON keys, so renaming one changes the message that the SDK
    /// receives.
    /// </summary>
    public void sendRoleInfo2SDK(
        int dataType, string serverID, string serviceName, string roleId, string roleType, string roleName, string roleLevel,
        string moneyNum, string roleCreateTime, string roleLevelUpTime, string vip, string accName)
    {
        if (Config.IsDisableDoAction2SDK)
            return;

        // The parameters are sent as a text inside the text.
        var parameter = JsonConvert.SerializeObject(new
        {
            dataType = dataType.ToString(CultureInfo.InvariantCulture),
            serverID,
            serviceName,
            moneyNum,
            roleCreateTime,
            service = serviceName,
            roleId,
            roleType,
            roleName,
            roleLevel,
            roleLevelUpTime,
            vip,
            accName,
        });
        Bridge.doAction2SDK(JsonConvert.SerializeObject(new { action = "roleInfo", parameter }));
    }
}
