/*
 * Holds the services for folders, preferences, assets, the device and the host program, and
 * reaches each through the current application, so access throws while none has been created.
 */
namespace Hearth;

public sealed partial class Application
{
    private readonly Folders _folders;
    private readonly Preferences _preferences;
    private readonly AssetLibrary _assets;
    private readonly Device _device = new();
    private readonly HostProgram _program = new();

    public static Folders Folders => Current._folders;

    public static Preferences Preferences => Current._preferences;

    public static AssetLibrary Assets => Current._assets;

    public static Device Device => Current._device;

    public static HostProgram Program => Current._program;
}
