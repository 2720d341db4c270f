using Hearth;
using zr;

/// <summary>A thing of the scene whose animation a level event plays, once for each player.</summary>
public class PlaySceneObjectAnimation : Behaviour
{
    [Stored] public int Id;

    /// <summary>Shown before its animation and hidden on later visits; otherwise the other way round.</summary>
    [Stored] public bool InitDisplay;

    private Animator? _animator;

    protected override void OnCreated()
    {
        var wasPlayed = CustomDataMgr.Instance.IsExistSceneObjectId(CustomDataType.SceneObjectPlayedAnimation, Id);
        SceneObject.SetActive(wasPlayed != InitDisplay);
        if ((_animator = GetComponent<Animator>()) == null)
        {
            GameDebug.LogError("PlaySceneObjectAnimation: Unable to find Animator component");
            return;
        }

        _animator.Enabled = !wasPlayed;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_SCENE_OBJECT_PLAY_ANIMATION, OnPlay);
    }

    protected override void OnDestroyed() => ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_SCENE_OBJECT_PLAY_ANIMATION, OnPlay);

    private void OnPlay(CEventBaseArgs? args)
    {
        if (args is not CEventEventParamArgs { Values: [int id, var state, ..] } || id != Id)
            return;

        CustomDataMgr.Instance.AddSceneObjectData(CustomDataType.SceneObjectPlayedAnimation, Id, true);
        SceneObject.SetActive(true);
        if (state is string name && _animator.IsAlive())
            _animator.Play(name);
    }
}
