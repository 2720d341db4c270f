using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;

namespace Kiln.Chance;

/// <summary>Ends whatever is under way, as a player does who wants his peace.</summary>
internal sealed class Rest
{
    private const float Patience = 60, Quiet = 2.4f, Beat = 0.3f;

    /// <summary>Seconds of standing still after which nobody is on his way any more.</summary>
    private const float LongestStop = 8;

    private readonly Hands _hands;
    private readonly Entrance _entrance;
    private readonly Random _chance = new(1);
    private float _seconds, _calm, _stopped;

    private Rest(Hands hands) => (_hands, _entrance) = (hands, new Entrance(hands));

    private WorldGame Game => _hands.Game;

    public static void Come(Hands hands) => new Rest(hands).Come();

    private void Come()
    {
        // Whoever rests takes his fingers off the keys.
        Application.Input.InjectFocusLost();
        for (var busy = ""; _calm < Quiet; _seconds += Beat)
        {
            Fault.Unless(_seconds < Patience, "never rests", $"{busy}, {Glance.At(Game)}");
            Game.Step(Beat);
            var now = End();
            _calm = now is null ? _calm + Beat : 0;
            busy = now ?? busy;
        }
        Outage.End(Game);
        _hands.MayBeOut = false;
    }

    /// <summary>Does one thing towards peace. Returns what is still under way, or null.</summary>
    private string? End()
    {
        if (Application.Current.HasEnded)
        {
            _hands.MayBeOut = true;
            Game.Reopen();
            return "a new start";
        }
        if (Game.IsSilent)
            return "a silent line";
        if (Outage.IsClosed(Game))
            Outage.OpenServer(Game);
        var isOut = Game.IsAtLogin || UIManager.Instance.GetWindow(zr.Game.ConnectionNotice) is not null;
        Fault.Unless(!isOut || _hands.MayBeOut, "thrown out", Glance.At(Game));
        // A guide pauses the map.
        var isPaused = InstanceHelper.InstanceIsInState(GameState.GS_IN_PAUSE);
        if ((!Game.IsInPlay && !isPaused) || NetReconnect.Instance.IsReconnect || Hands.Hero is not { } hero)
            return (Hands.Hero is null ? _entrance.GoOn(_chance) ?? ClickBeside() : _hands.Click("UINotice2Window/OKButton")) ?? "loading";
        // Whoever has been thrown out can only agree.
        if (_hands.Click("UINotice2Window/OKButton") is { } told)
            return told;
        if (TimelineManager.Instance.IsPlaying())
            return _hands.Click("SkipButton") ?? "film";
        if (GuideManager.Instance.IsPlayingForcibleStep)
            return FollowGuide();
        if (hero.IsDead())
            return _hands.Click("UIReliveWindow/ReliveButton") ?? EndWindow() ?? "dead";
        return _hands.Click("UIInstanceResultWindow/LeaveButton") ?? _hands.Click("SysPanel") ?? EndWindow() ?? EndFight(hero) ?? EndWalk(hero)
            ?? (GameInput.Instance.GetEnableInput() ? null : "a view");
    }

    private string FollowGuide() =>
        _hands.Click(_hands.Controls(window => window == "UIGuideWindow").Select(each => each.Control).FirstOrDefault()) ?? "guide";

    /// <summary>Escape closes most windows; others have a cross, or a question to answer.</summary>
    private string? EndWindow()
    {
        if (Hands.Windows is not [var top, ..])
            return null;
        if (_seconds % 3 < 1.5f)
            Game.Press(KeyCode.Escape);
        else
            _ = _hands.Click("CloseButton") ?? _hands.Click("CancelButton") ?? _hands.Click("OKButton") ?? ClickBeside();
        return "window " + top.mWndName;
    }

    /// <summary>An open list covers everything, and closes when one clicks beside it.</summary>
    private string ClickBeside()
    {
        Game.Click(new Vector2(5, 5));
        return "";
    }

    private string? EndFight(Actor hero)
    {
        if (InstanceManager.Instance.IsAutoFighting)
            return _hands.Click("AutoFightButton/Button") ?? _hands.Click("PhaseName") ?? "auto-fight";
        // The server may have closed his game already.
        Game.OnServer((_, player) =>
        {
            if (player is { Map: { } map } && map.Units.OfType<Beast>().Any(beast => beast.DistanceTo(player) < 15))
                GameMaster.Empty(map);
        });
        if (hero.InBattleStatus || hero.IsAttacking() || hero.IsBeAttacking())
            return "fight";
        // Until it is over, he may not travel.
        return PKModeManagerEx.Instance.IsInPVPState() || PKModeManagerEx.Instance.IsPVPBattleState ? "a quarrel" : null;
    }

    private string? EndWalk(Actor hero)
    {
        var isLed = TargetPathManager.Instance.IsNavigating;
        _stopped = isLed && hero.IsIdle() ? _stopped + Beat : 0;
        Fault.Unless(_stopped < LongestStop, "a journey never ends", Glance.At(Game));
        if (!isLed && !hero.IsWalking() && !hero.IsInInteraction())
            return hero.IsIdle() ? null : "busy";
        return "on his way";
    }
}
