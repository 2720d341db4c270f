/*
 * Sends chat lines that begin with # to the server and checks the error code of the answer
 * together with the change in the role. Say wraps the text in a chat request and returns the code,
 * 0 meaning that the command was obeyed. Who may command depends on the account list in the live
 * settings, which the tests set directly.
 */
using System.Text;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Sample.Tests.Server.World;

/// <summary>Developers' commands to the server: who may give them, and what they do.</summary>
public sealed class CommandTests : WorldTest
{
    [Fact]
    public void Only_accounts_in_the_settings_are_obeyed()
    {
        var (eve, evesRole) = Enter("eve");
        var (ada, adasRole) = Enter("ada");
        Assert.Equal(ErrorCode.ERR_SYS_NOT_OPEN, Say(ada, "#lv&5"));

        // Both players are already inside when the list changes, so the same words that were
        // refused to Ada above must now work without a new login.
        Server.Settings.Server.CommandAccounts = ["ada", "nobody"];
        Assert.Equal((ErrorCode.ERR_SYS_NOT_OPEN, 0), (Say(eve, "#lv&5"), Say(ada, "#lv&5")));
        Assert.Equal((1u, 5u), (evesRole.Level, adasRole.Level));
    }

    [Fact]
    public void Invalid_commands_are_answered_with_an_error()
    {
        Server.Settings.Server.CommandAccounts = ["ada"];
        var (ada, _) = Enter("ada");
        string[] commands =
        [
            "#", "#fly", "#lv", "#lv&0", "#lv&-1", "#lv&five", "#lv&1&2", "#lv&99999999999", "#add_goods&100001&1", "#e_new&1001&1",
            "#su&0", "#go&7", "#go&1002&7", "#task&7", "#beast&11&1", "#beast&2001&100000", "#group_drop&100000",
        ];
        Assert.All(commands, command => Assert.Equal(ErrorCode.ERR_BAD_REQUEST, Say(ada, command)));
        // This count still fits in 32 unsigned bits, so the command is well formed and fails on
        // the room in the bag instead.
        Assert.Equal(ErrorCode.ERR_BAG_FULL, Say(ada, "#add_goods&4110&4000000000"));
    }

    [Fact]
    public void Commands_change_the_role_and_notify_its_client()
    {
        Server.Settings.Server.CommandAccounts = ["ada"];
        var (ada, role) = Enter("ada", Shard);
        var (belongings, usualSpeed) = (Server.Get<Belongings>(), role.Speed);
        // Collected from before the first command, so the conditions below see the messages of
        // earlier commands as well.
        var (opened, closed, drops) = (Collect<S2CPlayerNotifySysOpen>(ada), Collect<S2CPlayerNotifySysClose>(ada), Collect<S2CNwarDrop>(ada));
        (string Command, Func<bool> Holds)[] cases =
        [
            ("#set_open&1", () => opened.Exists(message => message.sys_ids.Contains(226))),
            ("#lv_up", () => role.Level == 2 && closed.Count == 0),
            ("#lv&70", () => role.Level == Server.Get<Growth>().HighestLevel),
            ("#rich", () => belongings.Count(role, 14) >= 1_000_000),
            ("#e_new&1000905&1", () => belongings.Count(role, 4133) == 1),
            ("#e_new&10000906&2", () => belongings.Count(role, 4223) == 2),
            ("#su&300", () => role.Speed == 3 * usualSpeed),
            ("#group_drop&41", () => drops.Sum(message => message.drops.Count) == 41),
            ("#task&105", () => Tasks.HasFinished(role, 104) && !Tasks.HasBegun(role, 105)),
            ("#go&1002&204", () => role.Map!.Instance.Id == Slipmere),
            ("#weak", () => role.Health < role.MostHealth / 10),
        ];
        // The cases share one role and build on each other: "#lv_up" expects level 2 and so has to
        // run before "#lv&70".
        foreach (var (command, holds) in cases)
        {
            // A command such as "#go" takes the role to another map, and the next one must wait
            // until he has arrived.
            StepUntil(() => role.IsPresent);
            Assert.True(Say(ada, command) == 0 && holds(), command);
        }
    }

    private int Say(ScriptedPlayer client, string text) =>
        Request(client, new C2SChatCommon { type = 1, info = new PkgChatC2S { content = Encoding.UTF8.GetBytes(text) } });
}
