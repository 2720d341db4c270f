using Kiln.Harness;
using Kiln.Protocol;
using Kiln.Sample.Server;

namespace Kiln.Chance;

/// <summary>Which deeds prevail in a story.</summary>
internal enum Kind
{
    /// <summary>Walks, rides, climbs and travels.</summary>
    Moving,

    /// <summary>Fights, talks, tasks and windows.</summary>
    Acting,

    /// <summary>Logins, new roles, and lost connections.</summary>
    Entering,

    /// <summary>A friend, duels, and the Kiln as a team.</summary>
    Company,

    /// <summary>Interruptions of whatever is under way.</summary>
    Midst,
}

/// <summary>What a seed decides before the first deed: who plays, which deeds prevail, and how well his computer does.</summary>
internal sealed record Setting
{
    private const uint LastTask = 115;
    private const float SlowFrame = 0.1f, LongestDelay = 0.6f;

    private readonly int _seed;

    public Setting(int seed)
    {
        _seed = seed;
        // Kinds take turns, so that any row of seeds has equal shares of them.
        Kind = (Kind)(seed % Enum.GetValues<Kind>().Length);
        var chance = Dice.For(seed);
        Pace = chance.OneIn(3) ? SlowFrame : WorldGame.Frame;
        IsLineSlow = chance.OneIn(3);
        IsOnComputer = chance.OneIn(6);
        Repeats = chance.OneIn(12);
        Vocation = (uint)chance.Next(1, 4);
        Gender = (uint)chance.Next(1, 3);
        Task = (uint)chance.Next(101, 116);
        HasAccepted = chance.OneIn(2);
        HasGuides = chance.OneIn(2) && Kind is Kind.Acting or Kind.Entering;
        if (Kind == Kind.Company)
            (Task, HasAccepted) = (LastTask, true);
    }

    public Kind Kind { get; }

    /// <summary>Seconds for each frame.</summary>
    public float Pace { get; }

    public bool IsLineSlow { get; }

    /// <summary>Whether he plays the edition for computers instead of that for phones.</summary>
    public bool IsOnComputer { get; }

    /// <summary>Whether all sequences have the same deeds, to see whether anything grows.</summary>
    public bool Repeats { get; }

    public uint Vocation { get; }

    public uint Gender { get; }

    /// <summary>The main task that he has come to.</summary>
    public uint Task { get; }

    public bool HasAccepted { get; }

    /// <summary>Whether the guides for new players still come.</summary>
    public bool HasGuides { get; }

    /// <summary>How many deeds follow the opening of a sequence. What interrupts something is soon over.</summary>
    public int CountDeeds(Random chance) => Kind == Kind.Midst ? chance.Next(1, 5) : chance.Next(5, 16);

    /// <summary>Starts the game, and mostly enters the world.</summary>
    public WorldGame Begin()
    {
        var options = new WorldOptions
        {
            AwaitsWeb = true,
            Vocation = Vocation,
            Gender = Gender,
            Guides = HasGuides ? [1, 2, 3, 4, 5] : [],
            BeforeStart = server =>
            {
                if (IsOnComputer)
                    ComputerEdition.Use(KilnSettings.Current, "Steam", server);
            },
            Prepare = Prepare,
        };
        var game = Kind == Kind.Entering ? WorldGame.Start(options) : WorldGame.Enter(options);
        if (Kind == Kind.Entering && !HasGuides)
            PrepareNewRoles(game);
        // Only the hall's players can buy anything, and its replies take real time.
        if (IsOnComputer)
            game.ExpectErrors("Pay failed, msg:The login has run out");
        game.Pace = Pace;
        var chance = Dice.For(_seed, -1);
        if (IsLineSlow)
            game.SlowDown(() => LongestDelay * chance.NextSingle());
        return game;
    }

    public override string ToString() => string.Join(", ", new[]
    {
        $"{Kind}", $"vocation {Vocation}", $"task {Task}", HasAccepted ? "accepted" : "", HasGuides ? "guides" : "",
        IsOnComputer ? "on a computer" : "", Repeats ? "again and again" : "",
        Pace == SlowFrame ? "10 frames a second" : "", IsLineSlow ? "slow line" : "",
    }.Where(part => part.Length > 0));

    /// <summary>Only newcomers begin with the first task.</summary>
    private void PrepareNewRoles(WorldGame game)
    {
        var known = new HashSet<uint>();
        game.Server.Get<Players>().Entered += role =>
        {
            if (known.Add(role.Uuid))
                Prepare(game.Server.Get<GameMaster>(), role);
        };
    }

    private void Prepare(GameMaster master, Sample.Server.Player hero)
    {
        master.SetLevel(hero, Math.Max(2, Task - 100));
        master.SkipToTask(hero, Task, HasAccepted);
        master.TeachAllSkills(hero);
    }
}
