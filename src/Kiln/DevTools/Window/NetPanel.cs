/*
 * Receives packets through DebugWindow.AddMsg and keeps each as an entry, whose text is built from
 * the packet when a row is drawn or the list is copied. The pause flag lives in the recorder, and
 * the lamp merely shows it. Clearing the list also clears the recorder.
 */
using Hearth;
using Kiln;
using static zr.PackRecorder;

namespace zr.debug;

/// <summary>Shows the last messages recorded, and the recorder's switch.</summary>
public class NetPanel(SceneObject panel, DebugWindow debug) : RowListPanel<NetPanel.NetMetaInfo>(panel, debug, TEMPLATE_ITEM_STR, new NetPool())
{
    public const string TEMPLATE_ITEM_STR = "DEBUG_NET_PANEL_LOG_TEMPLATE";
    public const string HEADER = "---------------------------\n";

    private Image _lamp = null!;

    public class NetMetaInfo : RowInfo
    {
        public PackData? data;
    }

    public class NetPool : RowPool<NetMetaInfo>
    {
        /// <summary>
        /// Replaces the base method without calling it, so it clears obj too; dropping data lets go
        /// of the packet.
        /// </summary>
        public override void Free(NetMetaInfo info) => (info.obj, info.data) = (null, null);
    }

    private static PackRecorder Recorder => Game.Instance.PackRecorder;

    public override void OnLoadFinish()
    {
        base.OnLoadFinish();
        panel.OnClick("BtnStart", StartLog);
        panel.OnClick("BtnStop", StopLog);
        _lamp = panel.Part<Image>("Recording");
    }

    public override void OnShowPanel()
    {
        base.OnShowPanel();
        // The lamp gets no colour at load, and Pause may have changed while the panel was hidden.
        UpdateRecording();
    }

    public void PushLog(PackData data)
    {
        var entry = NewEntry();
        entry.data = data;
        Append(entry);
    }

    public void StartLog() => SetPause(false);

    public void StopLog() => SetPause(true);

    public void UpdateRecording() => _lamp.Color = Recorder.Pause ? DebugColors.Red : DebugColors.Green;

    /// <summary>
    /// BtnClear, connected in the base class, arrives here because the method is virtual.
    /// </summary>
    public override void ClearAllLogs()
    {
        base.ClearAllLogs();
        Recorder.Clear();
    }

    /// <param name="text">Label that shows the result in the colour of its direction, or null.</param>
    public string GetPrintStr(NetMetaInfo info, Label? text)
    {
        // Rows cut this text after 3000 characters; BtnCopy takes it whole.
        var result = $"{HEADER}{(IsReceived(info) ? "recv" : "send")} protocol => {info.data!.Protocol}\n{info.data.GetJson()}";
        if (text != null)
            (text.Text, text.Color) = (result, ColorOf(info));
        return result;
    }

    protected override string TextOf(NetMetaInfo info) => GetPrintStr(info, null);

    protected override Color ColorOf(NetMetaInfo info) => IsReceived(info) ? DebugColors.Yellow : DebugColors.Green;

    private static bool IsReceived(NetMetaInfo info) => info.data!.PackType == PackData.EPackType.Recv;

    private void SetPause(bool pause)
    {
        // Set first, since UpdateRecording reads the flag back from the recorder.
        Recorder.Pause = pause;
        UpdateRecording();
    }
}
