using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether anything gets more each time that the same deeds are done.</summary>
internal sealed class Growth(WorldGame game)
{
    private const uint Village = 1001, Lake = 1002;

    private readonly List<(int Objects, int Handlers)> _counts = [];

    /// <summary>Counts on the same map after a journey, which leaves behind whatever belongs to a map, and without beasts.</summary>
    public void Count()
    {
        game.GoTo(Lake);
        game.GoTo(Village);
        game.OnServer((_, hero) => GameMaster.Empty(hero.Map!));
        game.Step(3);
        _counts.Add((WorldGame.CountObjects(), ClientEventMgr.Instance.HandlerCount + zr.Game.Instance.HandlerCount));
    }

    public bool IsRising => Rises(count => count.Objects) || Rises(count => count.Handlers);

    /// <summary>The first time, much is made that stays. Later, a number may vary, but not rise each time.</summary>
    public void Check()
    {
        Fault.Unless(!Rises(count => count.Objects), "scene objects grow", string.Join(' ', _counts.Select(count => count.Objects)));
        Fault.Unless(!Rises(count => count.Handlers), "handlers grow", string.Join(' ', _counts.Select(count => count.Handlers)));
    }

    private bool Rises(Func<(int Objects, int Handlers), int> number) =>
        _counts.Count > 3 && _counts.Skip(1).Zip(_counts.Skip(2)).All(pair => number(pair.First) < number(pair.Second));
}
