/*
 * Takes the device's token, registers the logged-in account's name for push, keeps the token in
 * the global configuration and then has the role's information posted.
 */
using Hearth;

namespace zr;

/// <summary>Registers the account for push messages; the platform calls it by name with the device's token.</summary>
public class PushManager : Behaviour
{
    /// <summary>
    /// Shorter tokens are logged and dropped: 16 characters fail, 17 pass.
    /// </summary>
    private const int ShortestToken = 17;

    static PushManager() => Kiln.Singletons.Register(() => Instance = null);

    public static PushManager? Instance { get; private set; }

    public void RegistPushService(string token)
    {
        if (string.IsNullOrEmpty(token))
            return;

        if (token.Length < ShortestToken)
        {
            GameDebug.LogError("RegistPushService error, msg: " + token);
            return;
        }

        PQOSManager.getOSBridge().registerPush(GlobalConfig.Instance.LoginInfo.AccName);
        GlobalConfig.Instance.XgDeviceId = token;
        ControlServerLogHelper.Instance.PostRoleInfo();
    }

    protected override void OnCreated() => Instance = this;
}
