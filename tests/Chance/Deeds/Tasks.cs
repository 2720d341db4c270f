/*
 * Clicks on the task bar, on people and in dialogues, each time choosing among what can be clicked
 * at that moment.
 */
using Hearth;
using zr;

namespace Kiln.Chance.Deeds;

/// <summary>Follows the tasks, and talks to people.</summary>
internal sealed class Tasks(Hands hands) : ITopic
{
    public Deed[] Deeds =>
    [
        new("card", 9, _ => hands.Click("TaskBar/TaskName")),
        new("boots", 5, _ => hands.Click("TaskBar/Boots")),
        new("person", 6, ClickPerson),
        new("use", 5, _ => hands.Click("UseButton")),
        new("talk", 30, GoOnTalking),
        new("skip", 3, _ => hands.Click("SkipButton")),
    ];

    /// <summary>
    /// OfType drops people who have no actor, and the filter those without a point to click; if
    /// nobody remains, PickAny gives null.
    /// </summary>
    private string? ClickPerson(Random chance) => hands.Click(chance.PickAny(
        NpcManager.Instance.AllNpc.Values.Select(person => person.BindActor).OfType<Actor>().Where(person => Hands.PointOf(person) is not null)));

    private string? GoOnTalking(Random chance) =>
        hands.Click(chance.PickAny(hands.Controls(window => window is "UIDialogWindow" or "UINpcDialogWindow").Select(each => each.Control)));
}
