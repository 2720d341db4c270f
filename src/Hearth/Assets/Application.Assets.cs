/*
 * Creates the current application's asset library on first access, then reuses it.
 */
namespace Hearth;

public sealed partial class Application
{
    private AssetLibrary? _assets;

    public static AssetLibrary Assets => Current._assets ??= new AssetLibrary(Current._mainThread);
}
