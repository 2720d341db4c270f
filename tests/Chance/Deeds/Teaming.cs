/*
 * Plays the hero's part in company: the team window, duels with the friend, and a visit to the
 * Kiln from entrance to exit. Team deeds go through OpenTeam, which leaves the window open for the
 * clicks that follow. Inside the Kiln, BeatRoom and GoToNextRoom act on the server through
 * hands.OnMap, while entering and leaving use the buttons a player would press. A deed returns
 * null when its situation is not given, and otherwise a short account of how far it came.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;
using zr.ui.wui;

namespace Kiln.Chance.Deeds;

/// <summary>What the hero does with his friend: their team, their duels, and the rooms of the Kiln.</summary>
internal sealed class Teaming(Hands hands, Friend friend) : ITopic
{
    private const uint Kiln = 2001, KilnSystem = 226, TeamSystem = 103;

    /// <summary>The hall of instances leads to Captain Tessera, who keeps the door.</summary>
    private static readonly string[] _wayIntoKiln = ["UIInstanceHallWindow/ActionButton", "FunctionButton", "EnterButton"];

    private WorldGame Game => hands.Game;

    /// <summary>
    /// True as soon as either list has an entry: no invitations and one application is enough.
    /// </summary>
    private static bool IsAsked => TeamManager.Instance is not { BeInvitedInfos.Count: 0, ApplyList.Count: 0 };

    private static bool IsInKiln => SceneHelp.Instance.CurSceneID == Kiln;

    public Deed[] Deeds =>
    [
        new("team", 10, UseTeamWindow),
        new("invite", 8, chance => friend is { Client: not null, Role.Brief.team_id: 0 } ? ClickFirst("NearbyTab", chance) : null),
        new("answer", 12, chance => IsAsked ? ClickFirst("RequestsTab", chance) : null),
        new("eve", 7, _ => hands.Click(ActorManager.Instance?.GetActor(friend.Uuid))),
        new("duel", 4, _ => hands.Click("DuelButton") ?? hands.Click("AttackerMark")),
        new("kiln", 6, EnterKiln),
        new("room", 14, BeatRoom),
        new("onward", 12, GoToNextRoom),
        new("exit", 4, LeaveKiln),
    ];

    private string? Open(uint system) =>
        hands.Click(WorldGame.Shown<UISysConfigBtn>().FirstOrDefault(button => button.UIMainBtnId == system)?.SceneObject);

    private bool OpenTeam(Random chance)
    {
        // The button is clicked only if the window is not there yet, so false means that it was
        // absent and could not be opened.
        if (UIManager.Instance.GetWindow("UITeamWindow") is null && Open(TeamSystem) is null)
            return false;
        Game.Step(0.2f + chance.NextSingle());
        return true;
    }

    private string? UseTeamWindow(Random chance)
    {
        if (!OpenTeam(chance))
            return null;
        var used = new List<string>();
        for (var times = chance.Next(1, 4); times > 0; times--)
        {
            // The controls are gathered anew in each round, since the last click may have changed
            // the window.
            var controls = hands.Controls(window => window == "UITeamWindow").Select(each => each.Control);
            // The close button is left out, so that the window is not shut this way before the
            // remaining clicks.
            used.Add(hands.Click(chance.PickAny(controls.Where(control => control.Name != "CloseButton"))) ?? "nothing");
            Game.Step(chance.NextSingle() * 0.6f);
        }
        return string.Join(' ', used);
    }

    /// <summary>Clicks on the first button of a page, or now and then on the second.</summary>
    private string? ClickFirst(string page, Random chance)
    {
        if (!OpenTeam(chance))
            return null;
        hands.Click(page);
        Game.Step(chance.NextSingle() * 0.5f);
        var done = hands.Click(chance.OneIn(4) ? "Other1/SecondButton" : "Other1/FirstButton");
        // In the other half of the cases the window stays open and is in the way of whatever comes
        // next.
        if (chance.OneIn(2))
            Game.Press(KeyCode.Escape);
        return done ?? "nobody there";
    }

    private string? EnterKiln(Random chance)
    {
        if (IsInKiln || Open(KilnSystem) is null)
            return null;
        Game.Step(0.3f + chance.NextSingle());
        // TakeWhile is lazy, so the waiting and clicking happen only when Count runs below;
        // counting twice would click twice. It ends at the first button that fails: if
        // FunctionButton does not come within 60 seconds, the result is "1 of 3 steps".
        var done = _wayIntoKiln.TakeWhile(button => Game.StepFor(60, () => Game.FindFree(button) is not null) && hands.Click(button) is not null);
        return $"{done.Count()} of {_wayIntoKiln.Length} steps";
    }

    /// <summary>They beat everything in the room, or leave one beast.</summary>
    private string? BeatRoom(Random chance)
    {
        if (!IsInKiln || !Game.IsInPlay)
            return null;
        var left = chance.OneIn(3) ? 1 : 0;
        var done = hands.OnMap((master, hero) =>
        {
            // Skip spares the first living beast if one is to be left. ToArray fixes the list
            // beforehand, because a kill may change Units during the loop.
            foreach (var beast in hero.Map!.Units.OfType<Beast>().Where(beast => beast.IsAlive).Skip(left).ToArray())
                master.Kill(beast, hero);
        });
        return done is null || left == 0 ? done : "but one";
    }

    private string? GoToNextRoom(Random chance)
    {
        // The pattern also binds phase, and refuses phase 1, for which there is no room to move on
        // to.
        if (!IsInKiln || !Game.IsInPlay || InstanceManager.Instance.InstancePhase is not (> 1 and var phase))
            return null;
        // Tags start at 401 for the first room, so phase 2 leads to 401 + 2 - 1 = 402.
        return hands.OnMap((master, hero) => master.Put(hero, Kiln, Opening.FirstRoom + phase - 1)) is null ? null : $"to room {phase}";
    }

    private string? LeaveKiln(Random chance)
    {
        if (hands.Click("ExitButton") is null)
            return hands.Click("UIInstanceResultWindow/LeaveButton");
        Game.Step(chance.NextSingle());
        // Without a confirmation to click, he remains in the Kiln and the deed says so.
        return hands.Click("UINoticeWindow/OKButton") ?? "stays";
    }
}
