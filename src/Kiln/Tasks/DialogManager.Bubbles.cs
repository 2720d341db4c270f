using DialogInfo = zr.DBDialog.DialogInfo;
using Speaker = zr.DBDialogContent.EDialogObjectType;
using Timer = Utils.Timer;

namespace zr;

public partial class DialogManager
{
    /// <summary>The running dialogues of bubbles, by id. Several may run at once, but each only once.</summary>
    private readonly Dictionary<uint, Bubbles> _bubbles = [];

    /// <summary>Starts a dialogue of bubbles. A running one starts over, and its earlier callback is never called.</summary>
    public bool TriggerBubble(DialogInfo? dialog, Action? finishedCallback = null)
    {
        if (dialog != null)
        {
            _bubbles.GetValueOrDefault(dialog.mId)?.Timer?.Destroy();
            if (ShowBubble(_bubbles[dialog.mId] = new Bubbles(dialog, finishedCallback)))
                return true;
        }

        finishedCallback?.Invoke();
        return false;
    }

    private bool ShowBubble(Bubbles bubbles)
    {
        var lines = bubbles.Dialog.mDialogs;
        if (bubbles.Line >= lines.Count || DBDialogContent.Instance?.GetDialogContentInfo(lines[bubbles.Line]) is not { } line)
            return false;

        var speaker = line.mObjectType switch
        {
            Speaker.DOT_NPC => NpcManager.Instance.GetNpcByNpcId(line.mObjectParam),
            Speaker.DOT_Player => Game.Instance.GetLocalPlayer(),
            _ => null,
        };
        if (speaker == null)
        {
            GameDebug.LogError("TriggerBubble error, actor is null!!!");
            return false;
        }

        speaker.ShowDialogBubble(line.mWords, line.mLength);
        var milliseconds = line.mLength * 1000f;
        bubbles.Timer = new Timer(milliseconds, false, milliseconds, (float _) => Advance(bubbles));
        return true;
    }

    /// <summary>A line that cannot be shown stops the dialogue, without its callback.</summary>
    private void Advance(Bubbles bubbles)
    {
        bubbles.Timer?.Destroy();
        if (++bubbles.Line < bubbles.Dialog.mDialogs.Count)
        {
            ShowBubble(bubbles);
            return;
        }

        _bubbles.Remove(bubbles.Dialog.mId);
        bubbles.Finished?.Invoke();
    }

    private void DropAllBubbles()
    {
        foreach (var bubbles in _bubbles.Values)
            bubbles.Timer?.Destroy();
        _bubbles.Clear();
    }

    /// <summary>A running dialogue of bubbles.</summary>
    private sealed class Bubbles(DialogInfo dialog, Action? finished)
    {
        public DialogInfo Dialog { get; } = dialog;
        public Action? Finished { get; } = finished;
        public int Line { get; set; }

        /// <summary>Ends when the current line has been read.</summary>
        public Timer? Timer { get; set; }
    }
}
