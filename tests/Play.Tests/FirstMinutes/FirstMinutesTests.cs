using System.Diagnostics;
using Kiln.Play.Tests.Guides;
using Kiln.Play.Tests.Login;
using Kiln.Sample.Server;
using Net;

namespace Kiln.Play.Tests.FirstMinutes;

/// <summary>The real program from its first download to the third Clodling, played with the mouse by what its screen shows.</summary>
/// <remarks>No step relies on timing: the player looks, reacts to what is shown, and reacts again while it stays.</remarks>
public sealed class FirstMinutesTests : OnScreenTest
{
    private const uint FirstTask = 101, PotTask = 104, ClodlingTask = 105;
    private const float StrikingDistance = 5;

    /// <summary>Time limit for one stage, enough for a machine that is busy with other work.</summary>
    private static readonly TimeSpan _patience = TimeSpan.FromMinutes(4);

    /// <summary>If nothing changes for this long, the last click is taken to have come too early.</summary>
    /// <remarks>It grows with each failed try, so that slow actions, such as drawing water, get time to finish.</remarks>
    private static readonly TimeSpan _retry = TimeSpan.FromSeconds(1.5);

    private Sight[] WayIn =>
    [
        new("who plays", Account, TypeAccount),
        new("notices", Board, () => Screen.Click(640, 588)),
        new("rules", Rules, () => Screen.Click(764, 472)),
        new("login", null, () => Screen.Click(796, 642)),
    ];

    private Sight[] WheelHouse =>
    [
        new("line-up", LineUp, () => Screen.Click(930, 592)),
        new("vocation, then looks", new(856, 48, 1240, 672), () => Screen.Click(1046, 611)),
        new("show or loading", null, () => { }),
    ];

    /// <summary>Each guide is recognised by its text box, and followed where it points.</summary>
    private Sight[] Village =>
    [
        new("the skills, between two steps", new(240, 28, 1040, 692), () => { }),
        new("dialogue", new(500, 544, 1120, 704), () => Screen.Click(920, 670)),
        new("Bisque explains", new(382, 444, 768, 562), () => Screen.Click(900, 300)),
        new("drag here", new(244, 522, 490, 596), () => Screen.Drag(136, 584, 136, 530)),
        new("tap here", new(307, 204, 459, 251), TapTaskCard),
        new("knock the pot", new(758, 592, 1062, 664), Strike),
        new("look at the skill", new(463, 468, 767, 543), () => Screen.Click(615, 664)),
        new("close the skills", new(606, 29, 910, 103), () => Screen.Click(1001, 63)),
        new("the store, which a second click there opens", new(168, 104, 1112, 616), () => Screen.Click(1074, 141)),
        new("village", null, TapTaskCard),
    ];

    [Fact]
    public void A_newcomer_is_guided_from_the_first_download_to_the_third_Clodling()
    {
        using var game = StartGame();
        PlayUntil(WayIn, () => Sees(LineUp), "the way in is not found");
        PlayUntil(WheelHouse, () => Holds(role => role.IsPresent), "no role enters the world");
        for (var task = FirstTask; task < ClodlingTask; task++)
            PlayUntil(Village, () => Ask(role => TaskOf(role)?.id > task), $"task {task} is not handed in");
        PlayUntil(Village, () =>
            Ask(role => TaskOf(role) is { id: > ClodlingTask } or { state: TaskState.Fulfilled }), "the Clodlings are not beaten");

        // No click has gone near the guides' skip button.
        Assert.Superset(new HashSet<uint> { Pupil.Walking, Pupil.FirstBlow, Pupil.NewSkill }, Ask(GuidesOf));
        Assert.False(game.HasEnded);

        // If the machine stalls for long, the link may be lost; the game then reconnects.
        Assert.DoesNotContain(game.Lines, line => (line.Contains(" Error: ") || line.Contains(" Exception: ")) && !line.Contains("Disconnect to"));
    }

    private static PkgTaskInfo? TaskOf(Sample.Server.Player role) => Tasks.HeldBy(role).Find(task => task.state != TaskState.Finished);

    private static HashSet<uint> GuidesOf(Sample.Server.Player role) => [.. role.State<S2CPlayerGuideInfo>().guide_ids];

    /// <summary>True only after the guide has shown how to strike.</summary>
    private static bool MayStrike(Sample.Server.Player role) => GuidesOf(role).Contains(Pupil.FirstBlow)
        && TaskOf(role) is { id: PotTask or ClodlingTask, state: TaskState.Running }
        && role.Seen.Any(unit => unit is Beast { IsAlive: true } && role.DistanceTo(unit) < StrikingDistance);

    /// <summary>A text that changes whenever the role walks, hits or gets on with its task.</summary>
    private static string ProgressOf(Sample.Server.Player role) =>
        $"{role.Position} {TaskOf(role)?.id} {TaskOf(role)?.state} {role.Seen.OfType<Beast>().Sum(beast => beast.Health)}";

    private void PlayUntil(Sight[] sights, Func<bool> done, string failure)
    {
        var (last, tries, quiet) = ((Sight: "", Progress: ""), 0, Stopwatch.StartNew());
        Screen.WaitFor(() =>
        {
            if (done())
                return true;

            var picture = Screen.Picture();
            var sight = sights.First(sight => sight.Sheet is not { } sheet || Shows(picture, sheet));
            var now = (sight.Name, Ask(ProgressOf) ?? "");
            var hasAppeared = sight.Sheet is not null && sight.Name != last.Sight;
            if (now != last)
                (last, tries, quiet) = (now, 1, Stopwatch.StartNew());

            if (hasAppeared || quiet.Elapsed > _retry * tries)
            {
                sight.Answer();
                tries += hasAppeared ? 0 : 1;
                quiet.Restart();
            }
            else if (sight.Sheet is null && Ask(MayStrike))
            {
                Strike();
            }
            return false;
        }, failure, _patience);
    }

    private void TapTaskCard() => Screen.Click(150, 230);

    private void Strike() => Screen.Click(1192, 628);

    /// <summary>Asks about the role. Returns the default while none is in the game.</summary>
    private T? Ask<T>(Func<Sample.Server.Player, T> question) =>
        Server.Get<GameLoop>().Ask(() => Server.Get<Players>().All.Select(question).FirstOrDefault()).Result;

    /// <summary>Something that the screen may show, and what a player does then.</summary>
    /// <param name="Sheet">The sheet of paper that identifies it; null for the sight assumed when no other is found.</param>
    private sealed record Sight(string Name, Sheet? Sheet, Action Answer);
}
