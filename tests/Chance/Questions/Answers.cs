/*
 * Presses buttons of the main display as a player would and throws a Fault if nothing comes of it.
 * Check tries the map and one system button, each of which must open a window that Escape closes,
 * and by chance the mount button and the first skill. What is pressed depends on the Random handed
 * in and on what the hero may do at the time.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using zr;
using zr.ui.wui;

namespace Kiln.Chance.Questions;

/// <summary>Whether the buttons of the main display answer.</summary>
internal sealed class Answers(Hands hands, Random chance)
{
    /// <summary>These buttons lead somewhere, or list others.</summary>
    private static readonly uint[] _routes = [301, 302, 303, 304, 55];

    private const uint Clodling = 2001;

    private WorldGame Game => hands.Game;

    private bool MayRide => SceneHelp.Instance.CanRide
        && Game.Player is { IsShapeShift: false, IsMechaShift: false, InBattleStatus: false } hero
        && hero.IsIdle() && Game.Find("MountButton/Button") is not null;

    public void Check()
    {
        // Inside an instance the map is not asked for. Elsewhere a missing button is a fault,
        // because Click gives null for it.
        if (!SceneHelp.Instance.IsInInstance)
            Opens(Game.Find("SmallMap"), "the map");
        if (chance.PickAny(WorldGame.Shown<UISysConfigBtn>().Where(OpensWindow)) is { } button)
            Opens(button.SceneObject, $"system {button.UIMainBtnId}");
        // The dice are thrown before MayRide is looked at, so this throw is used up whatever state
        // the hero is in.
        if (chance.OneIn(2) && MayRide)
            MountsOrDismounts();
        if (chance.OneIn(3))
            Strikes();
    }

    /// <summary>
    /// A button counts if its system is open to the hero and nothing covers it; otherwise silence
    /// would be no fault.
    /// </summary>
    private bool OpensWindow(UISysConfigBtn button) => !_routes.Contains(button.UIMainBtnId)
        && SysConfigManager.Instance.CheckSysHasOpened(button.UIMainBtnId, false) && Game.IsFree(button.SceneObject);

    /// <summary>
    /// Needs a display without windows at the start: one already open would pass for the answer of
    /// the button.
    /// </summary>
    private void Opens(SceneObject? button, string what)
    {
        var opens = hands.Click(button) is not null && Game.StepFor(2, () => Hands.Windows.Count > 0);
        Fault.Unless(opens, "button dead", $"for {what}, {Glance.At(Game)}");
        Game.Step(0.4f);
        Game.Press(KeyCode.Escape);
        Fault.Unless(Game.StepFor(1, () => Hands.Windows.Count == 0), "window stays", $"for {what}, {Glance.At(Game)}");
        Game.Step(0.6f);
    }

    private void MountsOrDismounts()
    {
        var mount = Game.Player.mRideCtrl!;
        // Noted before the click, since the same button does both: if he rode, success means that
        // he no longer rides.
        var rode = mount.IsRiding();
        hands.Click("MountButton/Button");
        // So it is while another shape of his ends.
        var isRefused = zr.TextHelper.GetConstText("NEW_MOUNT_RIDE_FAIL_FIGHTING");
        Fault.Unless(Game.StepFor(2.5f, () => mount.IsRiding() != rode || Game.Sees(isRefused)), "mount button dead", Glance.At(Game));
        Game.Step(1);
    }

    /// <summary>With a foe before him, the first skill strikes, after he has got off his mount.</summary>
    private void Strikes()
    {
        // In these cases a skill that does nothing proves nothing, so the question is dropped.
        if (Game.Player is { IsMechaShift: true } or { IsShapeShift: true } or { IsInSafeArea: true } || Game.FindFree("SkillBar/1") is null)
            return;
        Game.OnServer((master, hero) => master.Spawn(hero, Clodling, 2, 0));
        // The result is not looked at: if no beast is ready within 5 seconds, the skill is pressed
        // all the same.
        Game.StepFor(5, () => ActorManager.Instance?.MonsterSet.Values.Any(IsBeforeHim) == true);
        hands.Click("SkillBar/1");
        // A hero who is gone gives null, which is not false, and so passes.
        Fault.Unless(Game.StepFor(4, () => Hands.Hero?.IsAttacking() != false), "skill dead", Glance.At(Game));
        // The strike has disturbed the rest in which questions are asked, so he comes to rest
        // again.
        Rest.Come(hands);
    }

    private static bool IsBeforeHim(Actor beast) =>
        beast is { IsResLoaded: true } && !beast.IsDead() && Hands.Hero is { } hero && Vector3.Distance(beast.Position, hero.Position) < 6;
}
