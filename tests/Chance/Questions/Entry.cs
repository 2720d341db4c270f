/*
 * Compares the server's record of the role with what the client holds and shows. Check first makes
 * sure that the role is present on the server, since the later questions read its name, vocation
 * and account. Nothing here waits: each condition must hold at the moment of the call, and the
 * first that does not ends the check with a Fault.
 */
using System.Text;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr.ui.wui;

namespace Kiln.Chance.Questions;

/// <summary>Whether the role that was chosen is in the world, and nothing of the way there is left.</summary>
internal static class Entry
{
    private static readonly string[] _windows =
    [
        "UIQuickLoginWindow", "UIServerListWindow", "UILoginNoticeWindow", "UICreateActorWindow", "UISelectActorWindow", "UIAutoConnectWindow",
        "UIUserLoginPromptWindow", "UIVersionWindow",
    ];

    public static void Check(WorldGame game)
    {
        var role = game.ServerPlayer;
        Fault.Unless(role is { IsPresent: true }, "the server does not have his role in the world", Glance.At(game));
        var (name, vocation) = (Encoding.UTF8.GetString(role.Brief.name!), role.Brief.rid);
        Fault.Unless(game.Player.UserName == name && zr.Game.Instance.LocalPlayerVocation == vocation,
            "another role", $"{game.Player.UserName}, not {name} of vocation {vocation}");
        var links = game.Lockstep.Ask(() => game.Server.Get<SessionHost>().SessionsOf(role.Main!.Account).Count());
        Fault.Unless(links == 1, "connections", $"{links}");
        // A window that was never made or is hidden passes; only one that is shown counts as left.
        var left = _windows.Where(window => UIManager.Instance.GetWindow(window) is { IsShow: true }).ToArray();
        Fault.Unless(left.Length == 0 && SceneObject.FindFirst<AccountWindow>() is null, "a window of the login is left", string.Join(' ', left));
        Fault.Unless(WorldGame.Shown<Camera>().Contains(zr.Game.Instance.MainCamera), "no camera");
    }
}
