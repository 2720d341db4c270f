/*
 * Turns a chat line into a developer's command and carries it out through the services that own
 * each change. TryRun picks out lines that begin with '#', Answer checks the account and parses
 * the numbers, and Run chooses the action by the word and by how many numbers follow it. Error
 * codes travel back the same way, and TryRun sends them to the player.
 */
using System.Globalization;
using Kiln.Protocol;
using zr;

namespace Kiln.Sample.Server;

/// <summary>Runs commands such as "#lv&amp;5", which arrive as chat from the accounts that the settings name.</summary>
[Service]
public sealed class Commands(
    ServerSettings settings, AccountStore accounts, GameMaster master, Cheats cheats, DebugShapes shapes, Systems systems, Drops drops, Life life,
    ClosingTime closingTime, Tables tables, TableFile file)
{
    private const int MostAtOnce = 100;
    private const uint LongestWarning = 3600;

    /// <returns>True if the text was meant as a command, valid or not; nobody else may read it.</returns>
    public bool TryRun(Player player, string text)
    {
        // Other text is left to the caller as ordinary chat.
        if (!text.StartsWith('#'))
            return false;

        // "#lv&5" splits into "#lv" and "5". A code of 0 means success and sends nothing.
        if (Answer(player, text.Split('&')) is > 0 and var error)
            player.SendError(error);
        return true;
    }

    /// <summary>
    /// Lets a change that returns nothing stand in Run's table beside those that return a code.
    /// </summary>
    private static ushort Done(Action change)
    {
        change();
        return 0;
    }

    /// <returns>An error code, or 0.</returns>
    private ushort Answer(Player player, string[] pieces)
    {
        // Checked before anything is parsed, so other accounts get the same answer whatever they
        // type.
        if (!settings.CommandAccounts.Exists(name => accounts.FindAccount(name) == player.Role.Account))
            return ErrorCode.ERR_SYS_NOT_OPEN;

        // Split returns at least one piece, so this length cannot be negative.
        var numbers = new uint[pieces.Length - 1];
        for (var i = 0; i < numbers.Length; i++)
        {
            // NumberStyles.None accepts digits alone: a sign, a space, an empty piece as in
            // "#lv&", or a number too large for uint rejects the whole command.
            if (!uint.TryParse(pieces[i + 1], NumberStyles.None, CultureInfo.InvariantCulture, out numbers[i]))
                return ErrorCode.ERR_BAD_REQUEST;
        }
        return player.IsPresent ? Run(player, pieces[0].ToLowerInvariant(), numbers) : ErrorCode.ERR_ERROR;
    }

    /// <summary>
    /// The list patterns also check the count and the range, so "#lv" without a number, or with 0,
    /// falls through to the last arm. A new command needs its limits in its pattern or guard.
    /// </summary>
    private ushort Run(Player player, string word, uint[] numbers) => (word, numbers) switch
    {
        ("#lv", [> 0 and var level]) => Done(() => master.SetLevel(player, level)),
        ("#lv_up", []) => Done(() => master.SetLevel(player, player.Level + 1)),
        ("#rich", []) => Done(() => cheats.MakeRich(player)),
        ("#weak", []) => Done(() => life.SetHealth(player, 1)),
        ("#add_goods", [var goods, > 0 and var count]) => cheats.Give(player, goods, count),
        ("#e_new", [var goods, > 0 and var count]) => cheats.GiveEquipment(player, goods, count),
        ("#set_open", [<= 1 and var all]) => Done(() => systems.OpenAll(player, all == 1)),
        ("#ignore_skill_cd", []) => Done(() => Cheats.IgnoreCooldowns(player)),
        ("#su", [>= Cheats.SlowestPercent and <= Cheats.FastestPercent and var percent]) => Done(() => cheats.SetSpeed(player, percent)),
        ("#group_drop", [> 0 and <= MostAtOnce and var count]) => Done(() => drops.Strew(player, (int)count)),
        ("#shapes", [<= 1 and var on]) => Done(() => shapes.Switch(player, on == 1)),
        ("#close", [> 0 and <= LongestWarning and var seconds]) => Done(() => closingTime.Announce(seconds)),
        ("#go", [var instance]) => Go(player, instance, 0),
        ("#go", [var instance, var tag]) => Go(player, instance, tag),
        ("#task", [var task]) when file.Find("data_task", "id", task) is not null && !Tasks.HasFinished(player, task) =>
            Done(() => master.SkipToTask(player, task)),
        ("#beast", [var actor, > 0 and <= MostAtOnce and var count]) when file.Find("rule_beast", "id", actor) is not null =>
            Done(() => master.SpawnAround(player, actor, (int)count)),
        _ => ErrorCode.ERR_BAD_REQUEST,
    };

    /// <summary>
    /// CanPut is asked before Put, so an unknown instance or an unsuitable tag changes nothing.
    /// "#go" with one number comes here with tag 0.
    /// </summary>
    private ushort Go(Player player, uint instance, uint tag) =>
        tables.Instances.GetValueOrDefault(instance) is { } row && master.CanPut(row, tag)
            ? Done(() => master.Put(player, instance, tag))
            : ErrorCode.ERR_BAD_REQUEST;
}
