using zr;

namespace Kiln.Chance.Questions;

/// <summary>What must hold for a hero who rests: he is in no fight, no talk and no film.</summary>
internal static class Questionnaire
{
    public static void Ask(Hands hands, Friend[] friends, Random chance)
    {
        try
        {
            AskAll(hands, friends, chance);
        }
        catch (Fault) when (GuideManager.Instance.IsPlayingForcibleStep || TimelineManager.Instance.IsPlaying())
        {
            // A newcomer's guide or a film has begun meanwhile, and covers everything.
            Rest.Come(hands);
            AskAll(hands, friends, chance);
        }
    }

    private static void AskAll(Hands hands, Friend[] friends, Random chance)
    {
        Entry.Check(hands.Game);
        Stance.Check(hands.Game);
        Remains.Check(hands.Game);
        Agreement.Check(hands.Game);
        Himself.Check(hands.Game);
        Spoils.Check(hands.Game);
        new Obedience(hands, chance).Check();
        new Answers(hands, chance).Check();
        foreach (var friend in friends)
            new Companions(hands, friend).Check();
        new Errand(hands, chance).Check();
        Agreement.Check(hands.Game);
    }
}
