using Hearth;
using zr;

/// <summary>A camera area that is inactive until a level event calls its object's name, and again when that event's task is done.</summary>
public class VirtualCameraTriggerSwitch : Behaviour
{
    private bool _inited;

    /// <summary>Task of the last level event that called a camera area, this one or another.</summary>
    private uint _taskId;

    public void Init()
    {
        if (_inited)
            return;

        _inited = true;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_OPEN_VIRTUAL_CAMERA_TRIGGER, OnOpen);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.TASK_FINISHED, OnTaskFinished);
        SceneObject.SetActive(false);
    }

    protected override void OnCreated() => Init();

    protected override void OnDestroyed()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_OPEN_VIRTUAL_CAMERA_TRIGGER, OnOpen);
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.TASK_FINISHED, OnTaskFinished);
    }

    private void OnOpen(CEventBaseArgs? args)
    {
        if (args is not CEventObjectArgs { Value: [var name, uint task, ..] })
            return;
        _taskId = task;
        if (name is string { Length: > 0 } text && text == Name)
            SceneObject.SetActive(true);
    }

    private void OnTaskFinished(CEventBaseArgs? args)
    {
        if (args?.arg is uint task and not 0 && task == _taskId)
            SceneObject.SetActive(false);
    }
}
