using Kiln.Harness;
using Kiln.Sample.Server;

namespace Kiln.Chance;

/// <summary>Which deeds prevail in a story.</summary>
internal enum Kind
{
    Moving,
    Acting,
}

/// <summary>What a seed decides before the first deed: who plays, which deeds prevail, and how well his computer does.</summary>
internal sealed record Setting
{
    private const float SlowFrame = 0.1f;

    public Setting(int seed)
    {
        // Kinds take turns, so that any row of seeds has equal shares of them.
        Kind = (Kind)(seed % Enum.GetValues<Kind>().Length);
        var chance = Dice.For(seed);
        Pace = chance.OneIn(3) ? SlowFrame : WorldGame.Frame;
        Vocation = (uint)chance.Next(1, 4);
        Gender = (uint)chance.Next(1, 3);
        Task = (uint)chance.Next(101, 116);
        HasAccepted = chance.OneIn(2);
        HasGuides = Kind == Kind.Acting && chance.OneIn(3);
    }

    public Kind Kind { get; }

    /// <summary>Seconds for each frame.</summary>
    public float Pace { get; }

    public uint Vocation { get; }

    public uint Gender { get; }

    /// <summary>The main task that he has come to.</summary>
    public uint Task { get; }

    public bool HasAccepted { get; }

    /// <summary>Whether the guides for new players still come.</summary>
    public bool HasGuides { get; }

    public WorldGame Begin()
    {
        var game = WorldGame.Enter(new()
        {
            AwaitsWeb = true,
            Vocation = Vocation,
            Gender = Gender,
            Guides = HasGuides ? [1, 2, 3, 4, 5] : [],
            Prepare = (master, hero) =>
            {
                master.SetLevel(hero, Math.Max(2, Task - 100));
                master.SkipToTask(hero, Task, HasAccepted);
                master.TeachAllSkills(hero);
            },
        });
        game.Pace = Pace;
        return game;
    }

    public override string ToString() =>
        $"{Kind.ToString().ToLowerInvariant()}, vocation {Vocation}, task {Task}{(HasAccepted ? " accepted" : "")}{(HasGuides ? ", guides" : "")}{(Pace == SlowFrame ? ", 10 frames a second" : "")}";
}
