using System.Runtime.InteropServices;
using Corvid;
using Hearth;
using Kiln;

namespace zr;

/// <summary>The launcher's native library.</summary>
public interface ILauncherLibrary
{
    /// <returns>0 if the message did not arrive.</returns>
    int SendWindowsMessage(uint launcherWindow, uint ownWindow, int msgId, string content);
}

/// <summary>The link to the launcher: its launch arguments, messages to its window, and the game's restart.</summary>
public class _NimboManager : Singleton<_NimboManager>
{
    private const int GameEnds = 1;

    public _NimboManager()
    {
        Log.Info("_NimboManager.ctor");
        if (!Const.IsPCReleaseTest)
            ReadArguments();
    }

    /// <summary>A missing library throws when called.</summary>
    public ILauncherLibrary Library { get; set; } = new NativeLibrary();

    public void RegisterMessages() { }

    public void Update() { }

    public bool SendWindowsMessage(int msgId, string content) =>
        Library.SendWindowsMessage(DBTextResource.ParseUI(_NimboConfig.WinId), (uint)FlashWin.GetProcessWnd(), msgId, content) != 0;

    public void OnDestroy()
    {
        SendWindowsMessage(GameEnds, "1");
        Log.Info("_NimboManager.OnDestroy");
    }

    public void Reboot()
    {
        PcEdition.ForceQuit();
        var program = Application.Program.StartAgain(
            $"--winid={_NimboConfig.WinId}", $"--token={_NimboConfig.Token}", $"--source={_NimboConfig.Source}");
        Log.Info("_NimboManager.Reboot, FileName:" + program);
    }

    /// <summary>Removes all dashes, also those within values: the launcher's service expects its token that way.</summary>
    private static void ReadArguments()
    {
        foreach (var (name, value) in LaunchArguments.Pairs(Application.Program.Arguments.Select(argument => argument.Replace("-", ""))))
        {
            switch (name)
            {
                case "winid": _NimboConfig.WinId = value; break;
                case "token": _NimboConfig.Token = value; break;
                case "source": _NimboConfig.Source = value; break;
                case "pos": _NimboConfig.Pos = value; break;
            }
        }
    }

    private sealed class NativeLibrary : ILauncherLibrary
    {
        public int SendWindowsMessage(uint launcherWindow, uint ownWindow, int msgId, string content) =>
            Send(launcherWindow, ownWindow, msgId, content);

        [DllImport("NimboCPPBridge", EntryPoint = "SendWindowsMessage", CharSet = CharSet.Ansi)]
        private static extern int Send(uint launcherWindow, uint ownWindow, int msgId, string content);
    }
}
