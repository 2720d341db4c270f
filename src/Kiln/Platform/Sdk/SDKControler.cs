/// <summary>Leads through the login of the publisher's SDK and tells it about the role.</summary>
public partial class SDKControler
{
    public const int RoleLogin = 1;
    public const int RoleEnterGame = 3;
    public const int RoleLogout = 5;

    private static SDKControler? _instance;

    static SDKControler() => Kiln.Singletons.Register(() => _instance = null);

    public static SDKControler getSDKControler() => _instance ??= new SDKControler();

    /// <param name="dataType">What has just happened to the role.</param>
    public void sendRoleInfo2SDK(int dataType)
    {
    }
}
