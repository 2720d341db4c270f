using Kiln.Chance.Questions;
using Kiln.Harness;

namespace Kiln.Chance;

/// <summary>A game of a few sequences: deeds at random moments, then a rest, then questions. Everything follows from the seed.</summary>
internal sealed class Playthrough(int seed)
{
    private const int MostTries = 20, MostRepeats = 20;

    /// <summary>What else than deeds has a chance of its own.</summary>
    private const int Questions = -1, Choice = -2, Waiting = -3;

    private readonly List<Moment> _deeds = [];

    public int Sequences { get; init; } = 5;

    /// <summary>The deeds to play again; null to choose them by chance.</summary>
    public IReadOnlyList<Moment>? Only { get; init; }

    /// <summary>Hears of each deed and what came of it.</summary>
    public Action<string>? Tell { get; init; }

    /// <summary>Plays up to the first failure.</summary>
    public Outcome Play()
    {
        var setting = new Setting(seed);
        Tell?.Invoke($"{seed}: {setting}");
        using var game = setting.Begin();
        using var friend = new Friend(game);
        var hands = new Hands(game);
        var repertoire = new Repertoire(setting, hands, friend);
        var finished = 0;
        try
        {
            if (setting.Repeats)
                Repeat(hands, friend, repertoire);
            for (; finished < Sequences && !setting.Repeats; finished++)
                Play(finished, Only, hands, friend, repertoire);
            return new Outcome(seed, Sequences, _deeds);
        }
        catch (Exception failure)
        {
            Tell?.Invoke($"{failure}\n{game.Shot($"{seed}")}");
            return new Outcome(seed, finished, [.. _deeds.Distinct()], failure);
        }
    }

    /// <summary>Does the deeds of the first sequence over and over, which must not make anything grow.</summary>
    private void Repeat(Hands hands, Friend friend, Repertoire repertoire)
    {
        var (growth, known) = (new Growth(hands.Game), Only);
        // What grows with the story comes to an end; a leak does not.
        for (var times = 0; times < Sequences || (growth.IsRising && times < MostRepeats); times++)
        {
            Play(0, known, hands, friend, repertoire);
            known ??= [.. _deeds];
            growth.Count();
        }
        growth.Check();
    }

    /// <param name="sequence">Its number, from which its chances follow.</param>
    /// <param name="known">The deeds to do; null to choose them.</param>
    private void Play(int sequence, IReadOnlyList<Moment>? known, Hands hands, Friend friend, Repertoire repertoire)
    {
        if (known?.All(moment => moment.Sequence != sequence) == true)
            return;
        for (int number = 0, count = Dice.For(seed, sequence).Next(5, 16); number <= count; number++)
        {
            if (known is null)
                DoAnything(sequence, number, hands.Game, repertoire);
            else if (known.FirstOrDefault(each => (each.Sequence, each.Number) == (sequence, number)) is { Deed: not null } moment)
                Do(moment, hands.Game, repertoire);
        }
        Rest.Come(hands);
        Tell?.Invoke($"    rests: {Glance.At(hands.Game)}");
        Questionnaire.Ask(hands, friend, Dice.For(seed, sequence, Questions));
    }

    /// <summary>Chooses until something can be done.</summary>
    private void DoAnything(int sequence, int number, WorldGame game, Repertoire repertoire)
    {
        var chance = Dice.For(seed, sequence, number, Choice);
        for (var tries = 0; tries < MostTries; tries++)
        {
            if (Do(new Moment(sequence, number, number == 0 ? Repertoire.Opening : repertoire.Choose(chance).Name), game, repertoire))
                return;
        }
    }

    private bool Do(Moment moment, WorldGame game, Repertoire repertoire)
    {
        // Noted before it is done, so that it belongs to the story if the game fails during it.
        _deeds.Add(moment);
        if (repertoire[moment.Deed].Do(Dice.For(seed, moment.Sequence, moment.Number)) is not { } done)
        {
            _deeds.Remove(moment);
            return false;
        }
        Pause(game, Dice.For(seed, moment.Sequence, moment.Number, Waiting));
        Tell?.Invoke($"  {moment} {done} -> {Glance.At(game)}");
        return true;
    }

    /// <summary>One frame, some frames, or long enough for most things to end.</summary>
    private static void Pause(WorldGame game, Random chance) =>
        game.Step(chance.Next(10) switch { < 3 => 0, < 6 => chance.NextSingle() / 2, < 9 => 2 * chance.NextSingle(), _ => 5 * chance.NextSingle() });
}
