using Hearth;
using zr.ui.wui;
using DialogInfo = zr.DBDialog.DialogInfo;

namespace zr;

/// <summary>Plays dialogues: line by line in the dialogue window, or as bubbles over the speakers' heads.</summary>
[ScriptVisible]
public partial class DialogManager : Singleton<DialogManager>
{
    public const string WindowName = "UIDialogWindow";

    private DialogInfo? _dialog;
    private int _line;
    private string _customName = "";
    private Actor? _otherParty;
    private uint _actorId;
    private Task? _relatedTask;
    private Action? _finished;
    private Action? _skipped;
    private bool _hasPlayedVoice;

    /// <summary>Whether the callback of an ended box is running. A box that it opens is part of the same talk.</summary>
    private bool _isInCallback;

    /// <summary>Kept for the scripts.</summary>
    public string CutsceneSequencerName { get; set; } = "";

    /// <summary>Whether the player talks to somebody, or is about to.</summary>
    public static bool IsTalking => UIManager.Instance.IsShownOrLoading(WindowName) || UIManager.Instance.IsShownOrLoading(NpcHelper.WindowName);

    private bool IsAtLastLine => _dialog == null || _line >= _dialog.mDialogs.Count - 1;

    /// <summary>True if a dialogue box has begun. A dialogue missing from the table counts as finished at once.</summary>
    public bool TriggerDialog(
        uint dialogId, string customName, Actor? otherPlayer, uint actorId, Action? finishedCallback, Action? skipedCallback = null,
        Task? relatedTask = null)
    {
        switch (DBManager.Instance.GetDB<DBDialog>()?.GetDialog(dialogId))
        {
            case null:
                finishedCallback?.Invoke();
                break;
            case { mType: DBDialog.EDialogType.IST_DialogBox } box:
                return TriggerDialogBox(box, customName, otherPlayer, actorId, finishedCallback, skipedCallback, relatedTask);
            case { mType: DBDialog.EDialogType.IST_Bubble } bubbles:
                TriggerBubble(bubbles, finishedCallback);
                break;
        }
        return false;
    }

    public bool TriggerDialog(uint dialogId, string customName, Actor? otherPlayer, Action? finishedCallback) =>
        TriggerDialog(dialogId, customName, otherPlayer, 0, finishedCallback);

    public bool TriggerDialog(uint dialogId, string customName, uint actorId, Action? finishedCallback) =>
        TriggerDialog(dialogId, customName, null, actorId, finishedCallback);

    public bool TriggerDialog(uint dialogId, uint actorId, Action? finishedCallback) => TriggerDialog(dialogId, "", actorId, finishedCallback);

    public bool TriggerDialog(uint dialogId, Action? finishedCallback = null) => TriggerDialog(dialogId, 0, finishedCallback);

    /// <summary>If the source is a person, they first turn to the player.</summary>
    public bool TriggerDialog(uint dialogId, Action? finishedCallback, Transform? source)
    {
        if (source != null && ActorHelper.GetActorComp(source.SceneObject)?.BindActor is NpcPlayer npc)
            npc.TurnToLocalPlayer();
        return TriggerDialog(dialogId, finishedCallback);
    }

    /// <summary>Ends any running dialogue without its callbacks. No new talk begins while a new system waits for its ceremony.</summary>
    public bool TriggerDialogBox(
        DialogInfo? dialog, string customName = "", Actor? otherPlayer = null, uint actorId = 0, Action? finishedCallback = null,
        Action? skipedCallback = null, Task? relatedTask = null)
    {
        ClearDialog();
        if (SysConfigManager.Instance.IsWaiting() && !_isInCallback)
        {
            GameDebug.LogWarning("DialogManager.TriggerDialogBox SysConfigManager is waiting!!");
            return false;
        }
        if (dialog == null)
        {
            finishedCallback?.Invoke();
            return false;
        }

        GameDebug.Log("Trigger dialog box: " + dialog.mId);
        (_dialog, _customName, _otherParty, _actorId) = (dialog, customName, otherPlayer, actorId);
        (_finished, _skipped, _relatedTask) = (finishedCallback, skipedCallback, relatedTask);
        if (BeginLine(dialog) is { } values)
            UIManager.Instance.ShowSysWindow(WindowName, values);
        return true;
    }

    /// <summary>Shows the next line, or finishes the dialogue after the last one.</summary>
    public void GotoNextDialog()
    {
        if (IsAtLastLine)
        {
            FinishDialog();
            return;
        }

        _line++;
        if (BeginLine(_dialog!) is { } values)
            ClientEventMgr.Fire(ClientEvent.CE_UPDATE_DIALOG_WINDOW_INFO, new CEventObjectArgs(values));
    }

    public void FinishDialog() => End(_finished);

    public void SkipDialog() => End(_skipped);

    public bool CheckIsDialogNpc(NpcPlayer npc) => _otherParty is NpcPlayer other && other.NodeId == npc.NodeId;

    /// <summary>Drops all dialogues without event or callback, and leaves the window as it is.</summary>
    public void Reset()
    {
        _dialog = null;
        _line = 0;
        _relatedTask = null;
        _finished = _skipped = null;
        _hasPlayedVoice = false;
        DropAllBubbles();
    }

    /// <summary>The callback comes last, since it may start the next dialogue.</summary>
    private void End(Action? callback)
    {
        _finished = _skipped = null;
        ClearDialog();
        _isInCallback = true;
        try
        {
            callback?.Invoke();
        }
        finally
        {
            _isInCallback = false;
        }
    }

    private void ClearDialog()
    {
        if (_dialog != null)
        {
            GameDebug.Log("Clear dialog box: " + _dialog.mId);
            ClientEventMgr.FireWith(ClientEvent.CE_DIALOG_END, _dialog);
        }
        UIManager.Instance.CloseSysWindow(WindowName, true);
        Reset();
        (_actorId, _customName, _otherParty) = (0, "", null);
    }

    /// <summary>The window's values for the current line; null if the table lacks it. A person's first line comes with one of their voices.</summary>
    private object?[]? BeginLine(DialogInfo dialog)
    {
        var lineId = dialog.mDialogs.ElementAtOrDefault(_line);
        if (DBDialogContent.Instance?.GetDialogContentInfo(lineId) is not { } line)
        {
            GameDebug.LogError("Can not find dialog content info by id " + lineId);
            return null;
        }

        if (!_hasPlayedVoice && dialog.mType == DBDialog.EDialogType.IST_DialogBox
            && line.mObjectType == DBDialogContent.EDialogObjectType.DOT_Other && _otherParty is NpcPlayer npc)
        {
            _hasPlayedVoice = true;
            npc.PlayRandomVoice();
        }
        return [dialog.mAutoRunTime, line, _customName, _otherParty, _actorId, _relatedTask, IsAtLastLine];
    }
}
