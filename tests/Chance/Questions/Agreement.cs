using Kiln.Harness;
using Kiln.Sample.Server;
using Net;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether client and server agree about the hero.</summary>
internal static class Agreement
{
    private const int Bag = 1;
    private const float Patience = 2.5f;

    /// <summary>The kinds of money that the client shows.</summary>
    private static readonly uint[] _moneys = [11, 12, 14, 15];

    /// <param name="hasWalked">The server hears of a climb only with the next walk.</param>
    public static void Check(WorldGame game, bool hasWalked)
    {
        // News is under way for a moment.
        string? difference = null;
        game.StepFor(Patience, () => (difference = Compare(game, hasWalked)) is null);
        if (difference is not null)
            throw new Fault("the server differs on his " + difference.Split(':')[0], $"{difference}, {Glance.At(game)}");
    }

    private static string? Compare(WorldGame game, bool hasWalked) => game.Lockstep.Ask(() =>
    {
        var (hero, server) = (game.Player, game.ServerPlayer);
        if (server.Map?.Instance.Id != SceneHelp.Instance.CurSceneID)
            return $"map: {server.Map?.Instance.Id}";
        if (hasWalked && server.Position.DistanceTo(new(hero.Position.X, hero.Position.Z)) > 0.7f)
            return $"place: {server.Position}";
        if ((server.Health, server.MostHealth) != (hero.CurLife, hero.FullLife))
            return $"life: {server.Health}/{server.MostHealth}, not {hero.CurLife}/{hero.FullLife}";
        if (server.Level != LocalPlayerManager.Instance.Level)
            return $"level: {server.Level}";
        if ((server.Brief.war!.is_henshin == 1) != hero.IsMechaShift)
            return $"form: {server.Brief.war.is_henshin}";
        if (server.Brief.team_id != TeamManager.Instance.TeamId)
            return $"team: {server.Brief.team_id}, not {TeamManager.Instance.TeamId}";
        return CompareGoods(server) ?? CompareMoney(server) ?? CompareTasks(server);
    });

    private static string? CompareGoods(Sample.Server.Player server) => server.State<S2CGoodsList>().goods
        .Where(cell => cell.type == Bag).GroupBy(cell => cell.gid)
        .Select(cells => (Id: cells.Key, Count: cells.Sum(cell => (long)cell.num), Shown: HostLuaBridge.GetGoodsNum(cells.Key, Bag)))
        .Where(goods => goods.Count != goods.Shown).Select(goods => $"goods: {goods.Count} of {goods.Id}, not {goods.Shown}").FirstOrDefault();

    private static string? CompareMoney(Sample.Server.Player server) => server.State<S2CMoney>().info
        .Where(money => _moneys.Contains(money.money_type) && LocalPlayerManager.Instance.GetMoneyByConst(money.money_type) != money.num)
        .Select(money => $"money: {money.num} of {money.money_type}").FirstOrDefault();

    private static string? CompareTasks(Sample.Server.Player server)
    {
        var known = string.Join(' ', TaskManager.Instance.AllTasks.Select(task => $"{task.Define.Id}:{task.State}").Order());
        var held = string.Join(' ', Tasks.HeldBy(server).Select(task => $"{task.id}:{task.state}").Order());
        return known == held ? null : $"tasks: {held}, not {known}";
    }
}
