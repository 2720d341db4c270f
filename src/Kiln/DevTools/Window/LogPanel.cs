/*
 * Listens to Log.Written from load to destruction and turns each accepted line into an entry,
 * which gets its row at once if the panel is shown, or else at the next show.
 */
using Hearth;
using Kiln;

namespace zr.debug;

/// <summary>Shows the last lines logged by the main thread, without the warnings.</summary>
public class LogPanel(SceneObject panel, DebugWindow debug) : RowListPanel<LogPanel.LogMetaInfo>(panel, debug, TEMPLATE_ITEM_STR, new LogPool())
{
    public const string TEMPLATE_ITEM_STR = "DEBUG_LOG_PANEL_LOG_TEMPLATE";

    public class LogMetaInfo : RowInfo
    {
        public string info = "";
        public LogKind type;
    }

    public class LogPool : RowPool<LogMetaInfo>;

    public override void OnLoadFinish()
    {
        base.OnLoadFinish();
        Log.Written += OnLog;
    }

    /// <summary>
    /// The event would otherwise keep calling this panel after its destruction.
    /// </summary>
    public override void OnDestroy() => Log.Written -= OnLog;

    public void PushLog(string text, LogKind type)
    {
        var line = NewEntry();
        (line.info, line.type) = (text, type);
        // Must follow the assignment, since Append may read both fields for the row.
        Append(line);
    }

    protected override string TextOf(LogMetaInfo info) => info.info;

    protected override Color ColorOf(LogMetaInfo info) => info.type == LogKind.Info ? DebugColors.Green : DebugColors.Yellow;

    private void OnLog(string text, string stack, LogKind kind, bool fromMainThread)
    {
        if (!fromMainThread || kind == LogKind.Warning)
            return;
        // Info stays one entry; for other kinds each resulting line counts separately towards the
        // hundred.
        foreach (var line in kind == LogKind.Info ? [text] : LogLines.Of(text, stack, kind))
            PushLog(line, kind);
    }
}
