/*
 * Compares what the client holds about the hero with what the server holds: map, place, life,
 * level, form, team, goods, tasks, letters and strength. Check repeats Compare while the game runs
 * on, until nothing differs or the patience is over, and then throws a Fault. Each comparison
 * returns null for agreement, or a text whose word before the colon becomes part of the fault's
 * cause.
 */
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether client and server agree about the hero.</summary>
internal static class Agreement
{
    private const int Bag = 1;
    private const float Patience = 2.5f;

    public static void Check(WorldGame game)
    {
        // News is under way for a moment.
        string? difference = null;
        // The variable keeps the answer of the latest comparison, so a difference that has passed
        // meanwhile is forgotten.
        game.StepFor(Patience, () => (difference = Compare(game)) is null);
        // The numbers stay out of the cause, so that seeds are counted together: "goods: 3 of 12,
        // not 2" gives "the server differs on his goods".
        if (difference is not null)
            throw new Fault("the server differs on his " + difference.Split(':')[0], $"{difference}, {Glance.At(game)}");
    }

    private static string? Compare(WorldGame game) => game.Lockstep.Ask(() =>
    {
        var (hero, server) = (game.Player, game.ServerPlayer);
        // The map comes first, since places on two maps cannot be compared.
        if (server.Map?.Instance.Id != SceneHelp.Instance.CurSceneID)
            return $"map: {server.Map?.Instance.Id}";
        // Measured on the ground, without the height. Up to 0.7 passes, as the two sides need not
        // have the same place in the same moment.
        if (server.Position.DistanceTo(new(hero.Position.X, hero.Position.Z)) > 0.7f)
            return $"place: {server.Position}";
        if ((server.Health, server.MostHealth) != (hero.CurLife, hero.FullLife))
            return $"life: {server.Health}/{server.MostHealth}, not {hero.CurLife}/{hero.FullLife}";
        if (server.Level != LocalPlayerManager.Instance.Level)
            return $"level: {server.Level}";
        if ((server.Brief.war!.is_henshin == 1) != hero.IsMechaShift)
            return $"form: {server.Brief.war.is_henshin}";
        if (server.Brief.team_id != TeamManager.Instance.TeamId)
            return $"team: {server.Brief.team_id}, not {TeamManager.Instance.TeamId}";
        // The first difference ends the search, so a fault names one thing even if several differ.
        return CompareGoods(game.Server, server) ?? CompareTasks(server) ?? CompareLetters(server) ?? CompareStrength(server);
    });

    /// <summary>What is in the bag, and money, which the table of goods has as well.</summary>
    private static string? CompareGoods(SampleServer server, Sample.Server.Player hero) => server.Get<TableFile>().Rows("data_goods")
        .Select(row => row.Id("id"))
        .Select(id => (Id: id, Held: server.Get<Belongings>().Count(hero, id), Shown: HostLuaBridge.GetGoodsNum(id, Bag)))
        .Where(goods => goods.Held != goods.Shown).Select(goods => $"goods: {goods.Held} of {goods.Id}, not {goods.Shown}").FirstOrDefault();

    private static string? CompareTasks(Sample.Server.Player server)
    {
        // Both sides are sorted as text, so the order in which they hold their tasks does not
        // matter, but a task missing on either side does. Tasks 5 and 12 in state 1 read "12:1
        // 5:1" on both.
        var known = string.Join(' ', TaskManager.Instance.AllTasks.Select(task => $"{task.Define.Id}:{task.State}").Order());
        var held = string.Join(' ', Tasks.HeldBy(server).Select(task => $"{task.id}:{task.state}").Order());
        return known == held ? null : $"tasks: {held}, not {known}";
    }

    private static string? CompareLetters(Sample.Server.Player server)
    {
        var known = string.Join(' ', MailManager2.Instance.GetMails().Select(letter => $"{letter.MailId}:{letter.State}").Order());
        var held = string.Join(' ', Post.LettersOf(server).Select(letter => $"{letter.Id}:{letter.State}").Order());
        return known == held ? null : $"letters: {held}, not {known}";
    }

    private static string? CompareStrength(Sample.Server.Player server)
    {
        // Goes through the server's attributes. One that the client does not have is passed over,
        // not taken for zero.
        var known = LocalPlayerManager.Instance.LocalActorAttribute.Attribute;
        return server.Attributes.Ids.Where(id => known.GetAttr(id) is { } own && own.Value != server.Attributes[id])
            .Select(id => $"strength: {server.Attributes[id]} of {id}, not {known.GetAttr(id)!.Value}").FirstOrDefault();
    }
}
