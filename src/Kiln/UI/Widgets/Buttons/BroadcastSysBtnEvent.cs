using Hearth;

/// <summary>Forwards the signal to fold or unfold to several rows of system buttons.</summary>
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
