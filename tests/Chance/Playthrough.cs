using Kiln.Chance.Questions;
using Kiln.Harness;

namespace Kiln.Chance;

/// <summary>A game of a few sequences: deeds at random moments, then a rest, then questions. Everything follows from the seed.</summary>
internal sealed class Playthrough(int seed)
{
    private const int MostTries = 20, MostRepeats = 20;

    /// <summary>What else than deeds has a chance of its own.</summary>
    private const int Questions = -1, Choice = -2, Waiting = -3;

    private readonly Setting _setting = new(seed);
    private readonly List<Moment> _deeds = [];

    public int Sequences { get; init; } = 5;

    /// <summary>The deeds to play again; null to choose them by chance.</summary>
    public IReadOnlyList<Moment>? Only { get; init; }

    /// <summary>Hears of each deed and what came of it.</summary>
    public Action<string>? Tell { get; init; }

    /// <summary>Plays up to the first failure.</summary>
    public Outcome Play()
    {
        Tell?.Invoke($"{seed}: {_setting}");
        using var game = _setting.Begin();
        using var eve = new Friend(game, "eve", vocation: 2);
        using var bob = new Friend(game, "bob", vocation: 3);
        var hands = new Hands(game);
        var repertoire = new Repertoire(_setting, hands, eve, bob);
        var (friends, finished) = (new[] { eve, bob }, 0);
        try
        {
            if (_setting.Repeats)
                Repeat(hands, friends, repertoire);
            for (; finished < Sequences && !_setting.Repeats; finished++)
                Play(finished, Only, hands, friends, repertoire);
            return new Outcome(seed, Sequences, _deeds);
        }
        catch (Exception failure)
        {
            Tell?.Invoke($"{failure}\n{game.Shot($"{seed}")}");
            return new Outcome(seed, finished, [.. _deeds.Distinct()], failure);
        }
    }

    /// <summary>Does the deeds of the first sequence over and over, which must not make anything grow.</summary>
    private void Repeat(Hands hands, Friend[] friends, Repertoire repertoire)
    {
        var (growth, known) = (new Growth(hands.Game), Only);
        // What grows with the story comes to an end; a leak does not.
        for (var times = 0; times < Sequences || (growth.IsRising && times < MostRepeats); times++)
        {
            Play(0, known, hands, friends, repertoire);
            known ??= [.. _deeds];
            growth.Count();
        }
        growth.Check();
    }

    /// <param name="sequence">Its number, from which its chances follow.</param>
    /// <param name="known">The deeds to do; null to choose them.</param>
    private void Play(int sequence, IReadOnlyList<Moment>? known, Hands hands, Friend[] friends, Repertoire repertoire)
    {
        if (known?.All(moment => moment.Sequence != sequence) == true)
            return;
        for (int number = 0, count = _setting.CountDeeds(Dice.For(seed, sequence)); number <= count; number++)
        {
            if (known is null)
                DoAnything(sequence, number, hands.Game, repertoire);
            else if (known.FirstOrDefault(each => (each.Sequence, each.Number) == (sequence, number)) is { Deed: not null } moment)
                Do(moment, hands.Game, repertoire);
        }
        Rest.Come(hands);
        Tell?.Invoke($"    rests: {Glance.At(hands.Game)}");
        Questionnaire.Ask(hands, friends, Dice.For(seed, sequence, Questions));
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
        // In the midst of something, the opening has chosen the moment for the next deed.
        if (_setting.Kind != Kind.Midst || moment.Number > 0)
            Pause(game, Dice.For(seed, moment.Sequence, moment.Number, Waiting));
        Tell?.Invoke($"  {moment} {done} -> {Glance.At(game)}");
        return true;
    }

    /// <summary>One frame, some frames, or long enough for most things to end.</summary>
    private static void Pause(WorldGame game, Random chance) =>
        game.Step(chance.Next(10) switch { < 3 => 0, < 6 => chance.NextSingle() / 2, < 9 => 2 * chance.NextSingle(), _ => 5 * chance.NextSingle() });
}
