/*
 * Each deed is a click through Hands on the skill bar, a button or a beast, and yields null if the
 * click reached nothing.
 */
using Hearth;
using zr;

namespace Kiln.Chance.Deeds;

/// <summary>What a player does in a fight, or to begin one.</summary>
internal sealed class Fighting(Hands hands) : ITopic
{
    /// <summary>
    /// Repeats are weights: slot 1 comes up three times in ten.
    /// </summary>
    private static readonly string[] _slots = ["1", "1", "1", "2", "3", "4", "5", "12", "17", "TargetButton"];

    public Deed[] Deeds =>
    [
        new("skill", 12, UseSkill),
        new("foe", 6, ChooseFoe),
        new("roll", 4, _ => hands.Click("SkillBar/12")),
        new("auto", 3, _ => hands.Click("AutoFightButton/Button") ?? hands.Click("PhaseName")),
        new("rise", 6, _ => hands.Click("UIReliveWindow/ReliveButton")),
    ];

    /// <summary>Clicks on a skill, or holds it.</summary>
    private string? UseSkill(Random chance)
    {
        // Half of the clicks are short, the others held.
        var (slot, held) = (chance.Pick(_slots), chance.Pick(0, 0, 0.3f, 1.5f));
        return hands.Click(hands.Game.FindFree("SkillBar/" + slot), held) is null ? null : $"{slot}{(held > 0 ? $" for {held} s" : "")}";
    }

    /// <summary>
    /// Only beasts with a point on screen are candidates.
    /// </summary>
    private string? ChooseFoe(Random chance) => ActorManager.Instance is { } actors
        ? hands.Click(chance.PickAny(actors.MonsterSet.Values.Where(beast => Hands.PointOf(beast) is not null))) : null;
}
