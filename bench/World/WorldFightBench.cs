using Hearth;
using Kiln.Sample.Server;

namespace Kiln.Bench;

/// <summary>Measures the real client in a great fight: each player strikes a beast, which strikes back, and nobody falls.</summary>
internal sealed class WorldFightBench : BenchGroup
{
    private const int Pairs = 200;

    /// <summary>The warm-up covers the fight's first minute.</summary>
    private const int WarmUpRounds = 20, Rounds = 10, RecordedRounds = 20;

    private const int FramesBetweenCasts = 20;

    /// <summary>Every effect and number lasts at least this long, so each is counted.</summary>
    private const int FramesBetweenCounts = 10;

    private const float Radius = 6;
    private const long Health = 10_000_000;

    /// <summary>Each vocation's attack steps, then one skill.</summary>
    private static readonly uint[][] _rotations = [[1101, 1102, 1103, 1140], [1201, 1202, 1203, 1210], [1301, 1302, 1303, 1330]];

    private readonly HashSet<int> _effectsAndTexts = [];
    private readonly HashSet<Actor> _strikers = [];
    private Sample.Server.Player[] _fighters = [];
    private int _frame;
    private TimeSpan _paused;
    private TimeSpan _longestPause;

    public override void Run()
    {
        var engine = new EngineBench().CrowdMilliseconds();
        using var crowd = new Crowd(Pairs);
        LineUp(crowd);
        for (var i = 0; i < WarmUpRounds; i++)
            crowd.Round(() => Fight(crowd));

        CountEffectsAndTexts();
        var known = _effectsAndTexts.Count;
        _paused = GC.GetTotalPauseDuration();
        var rounds = Enumerable.Range(0, Rounds).Select(_ => crowd.Round(() => FightAndWatch(crowd))).ToArray();
        var best = rounds.Min(round => round.Milliseconds);
        if (_strikers.Count < 2 * Pairs * 0.9 || crowd.Game.Player.CurLife == crowd.Game.Player.FullLife)
            throw new InvalidOperationException($"only {_strikers.Count} units are seen striking, or nobody strikes the player");

        var recorded = RecordedMilliseconds(crowd);
        var workload = $"{Pairs} players and {Pairs} beasts fight in view; plates and numbers count";
        TimeAtMost(4, best, "ms a frame", workload);
        AtMost(4, recorded / engine, "times the engine's frame with 400 actors", $"{recorded:0.0} ms; the same from recorded messages");
        AtMost(0, _effectsAndTexts.Count - known, "new particle systems and labels", "in half a minute after the fight's first");
        TimeAtMost(5, _longestPause.TotalMilliseconds, "ms of garbage collection in one frame",
            $"the client allocates {rounds.Average(round => round.Bytes) / 1000:F0} KB a frame; the heap is also the server's");
    }

    /// <summary>Milliseconds per frame in the best round with recorded messages. The player's own casts are answered a round late.</summary>
    private double RecordedMilliseconds(Crowd crowd)
    {
        var best = Enumerable.Range(0, RecordedRounds).Min(_ => crowd.RecordedRound(() => Fight(crowd)).Milliseconds);
        var striking = Crowd.Seen.Count(actor => actor.GetCurSkill() != null);
        return striking >= Pairs ? best : throw new InvalidOperationException($"only {striking} units strike at the recording's end");
    }

    private void LineUp(Crowd crowd)
    {
        crowd.Gather(Pairs);
        crowd.Round(() => { });
        var (game, dice) = (crowd.Game, new Random(1));
        game.OnServer((master, own) =>
        {
            _fighters = [.. crowd.Players.Select(player => game.Server.Get<Players>().Find(player.Uuid)!)];
            foreach (var fighter in _fighters)
                master.Put(fighter, own.Map!.Instance.Id, own.Map.Grid.AnyAround(crowd.Middle, Radius, dice));
            foreach (var unit in crowd.Beasts.Concat<Unit>(_fighters).Append(own))
            {
                unit.Attributes[Attributes.MostHealth] = Health;
                game.Server.Get<Sample.Server.Life>().SetHealth(unit, Health);
            }
            game.Server.Get<Sample.Server.Life>().Hurt(crowd.Beasts[0], 1, own);
        });

        // The local player attacks with the button, which adds numbers and hit effects.
        Application.Input.InjectPointer(game.ScreenPointOf(game.Find("SkillBar/1")!), pressed: true);
    }

    /// <summary>Lets players cast in turn; the beasts have minds of their own.</summary>
    private void Fight(Crowd crowd) => crowd.Game.Lockstep.Do(() =>
    {
        var (blows, skills) = (crowd.Game.Server.Get<Blows>(), crowd.Game.Server.Get<Tables>().Skills);
        var turn = Math.DivRem(_frame++, FramesBetweenCasts, out var first);
        for (var i = first; i < Pairs; i += FramesBetweenCasts)
        {
            var rotation = _rotations[i % _rotations.Length];
            var cast = blows.Begin(_fighters[i], skills[rotation[(turn + i) % rotation.Length]], crowd.Beasts[i]);
            blows.Echo(cast);
            blows.Land(cast, cast.Skill.HitDelay);
        }
    });

    private void FightAndWatch(Crowd crowd)
    {
        var paused = GC.GetTotalPauseDuration();
        _longestPause = TimeSpan.FromTicks(Math.Max(_longestPause.Ticks, (paused - _paused).Ticks));
        _paused = paused;
        if (_frame % FramesBetweenCounts == 0)
        {
            CountEffectsAndTexts();
            _strikers.UnionWith(Crowd.Seen.Where(actor => actor.GetCurSkill() != null));
        }
        Fight(crowd);
    }

    /// <summary>Remembers every particle system and label: a new copy of an effect or a number adds one.</summary>
    private void CountEffectsAndTexts()
    {
        foreach (var root in Application.Scenes.All.ToArray().SelectMany(scene => scene.Roots))
        {
            _effectsAndTexts.UnionWith(root.GetComponentsInChildren<ParticleSystem>(true).Select(system => system.InstanceId));
            _effectsAndTexts.UnionWith(root.GetComponentsInChildren<Label>(true).Select(label => label.InstanceId));
        }
    }
}
