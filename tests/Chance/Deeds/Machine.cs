using Hearth;
using Kiln.Harness;

namespace Kiln.Chance.Deeds;

/// <summary>What happens to the program's window, to the computer under it, and to its line.</summary>
internal sealed class Machine(Hands hands) : ITopic
{
    private WorldGame Game => hands.Game;

    public Deed[] Deeds =>
    [
        new("sleep", 3, Sleep),
        new("stutter", 6, Stutter),
        new("silence", 6, FallSilent),
        new("aside", 5, LookElsewhere),
        new("quit", 1, Quit),
    ];

    private string Sleep(Random chance)
    {
        var seconds = chance.Pick(2, 4, 8, 12, 25, 60);
        Outage.Begin(Game);
        Game.Freeze(seconds);
        return $"{seconds} s";
    }

    private string Stutter(Random chance)
    {
        var frames = chance.Next(1, 5);
        for (var i = 0; i < frames; i++)
            Game.Freeze(0.2f + chance.NextSingle() * chance.Pick(0.3f, 2));
        return $"{frames} frames";
    }

    /// <summary>Nothing passes over one of the two connections, or over both.</summary>
    private string FallSilent(Random chance)
    {
        var (seconds, which) = (chance.Pick(0.5f, 1, 2, 4, 7), chance.Pick("main", "map", "both"));
        Outage.Begin(Game);
        Game.FallSilent(seconds, toMain: which != "map", toMap: which != "main");
        return $"{which} for {seconds} s";
    }

    /// <summary>Another program gets the focus for a while, and perhaps this one's window is minimised.</summary>
    private string LookElsewhere(Random chance)
    {
        var (isMinimised, seconds) = (chance.OneIn(2), chance.NextSingle() * chance.Pick(0.2f, 3, 30));
        Application.Input.InjectFocusLost();
        Application.Current.TellFocus(false);
        if (isMinimised)
            Application.Current.TellPause(true);
        Game.Step(seconds);
        if (isMinimised)
            Application.Current.TellPause(false);
        Application.Current.TellFocus(true);
        return $"{(isMinimised ? "minimised" : "out of focus")} for {seconds:0.0} s";
    }

    /// <summary>He closes the window; to go on, he starts the game again.</summary>
    private string? Quit(Random chance)
    {
        if (Application.Current.HasEnded)
            return null;
        hands.MayBeOut = true;
        Application.Quit();
        Game.Step();
        if (chance.OneIn(2))
            Game.Reopen();
        return "";
    }
}
