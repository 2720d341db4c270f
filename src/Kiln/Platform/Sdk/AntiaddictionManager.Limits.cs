using System.Text;
using Hearth;
using Net;
using zr.ui;
using zr.ui.wui;

namespace zr;

/// <remarks>Handles the game server's messages that a limit is near or reached.</remarks>
public partial class AntiaddictionManager
{
    private const string LimitWindow = "UIAntiAddictionSystemWindow";
    private const uint MayNotPlay = 150;
    private const uint TimeIsUp = 151;
    private const uint TimeIsShort = 152;

    /// <summary>What the window about the limits tells the player.</summary>
    private const int NoTimeToPlay = 0, TimeLeft = 1, TimeUsedUp = 2;

    /// <summary>True if the message was about a limit and the player has been told.</summary>
    public bool HandleAntiAddErrorCode(S2CSysError msgData)
    {
        GameDebug.Log("HandleAntiAddErrorCode: " + msgData.err_code);
        if (!HasAntiInfo)
            return false;

        switch (msgData.err_code)
        {
            case MayNotPlay:
                UIManager.Instance.ShowWindow(LimitWindow, NoTimeToPlay);
                return true;
            case TimeIsUp when AntiAddictionState == NoRealName:
                UIWidgetHelp.Instance.ShowNoticeDlg(
                    EWindowType.WT_OK_DisableCloseBtn, TextHelper.GetConstText("ANTI_ADDICTION_NO_INFO_TIPS"), _ => EndGame(), null,
                    "UINotice3Window");
                return true;
            case TimeIsUp:
                UIManager.Instance.ShowWindow(LimitWindow, TimeUsedUp);
                return true;
            case TimeIsShort:
                return ShowRemainingTime(msgData.@params);
            default:
                return false;
        }
    }

    private static bool ShowRemainingTime(List<byte[]> texts)
    {
        if (texts.Count < 2)
        {
            GameDebug.LogError("gei anti remian time failure !!!");
            return false;
        }

        var (played, left) = (Encoding.ASCII.GetString(texts[0]), Encoding.ASCII.GetString(texts[1]));
        if (left == "0")
            UIManager.Instance.ShowWindow(LimitWindow, TimeUsedUp);
        else
            UIManager.Instance.ShowWindow(LimitWindow, TimeLeft, played, left);
        return true;
    }

    private static void EndGame()
    {
        if (Const.PCReleaseChannel == PCReleaseChannelType._Nimbo)
            Application.Program.OpenAddress(Corvid._NimboConfig.RealNameHost);
        PcEdition.ForceQuit();
    }
}
