using Hearth;
using zr;

/// <summary>A scene object whose animation is played by a level event, once for each player.</summary>
public class PlaySceneObjectAnimation : Behaviour
{
    [Stored] public int Id;

    /// <summary>If true, the object is visible before its animation and hidden on later visits; if false, the reverse.</summary>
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
