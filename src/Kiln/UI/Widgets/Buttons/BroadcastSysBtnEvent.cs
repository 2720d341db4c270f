using Hearth;

/// <summary>Folds or unfolds several rows of system buttons together.</summary>
[ScriptVisible]
public class BroadcastSysBtnEvent : Behaviour
{
    [Stored] public SceneObject?[] TargetList = [];

    public void PlaySysBtnAnimation(bool is_show)
    {
        foreach (var target in TargetList)
        {
            if (target.IsAlive())
                target.SendMessage(nameof(PlaySysBtnAnimation), is_show, receiverRequired: true);
        }
    }
}
