/*
 * Listens for the broadcast event from InitBehaviour until DestroyBehaviour, so the two calls must
 * be paired. Each event received while enabled puts its text at the start position and stops the
 * previous tween. A new tween begins only if the text is wider than the strip.
 */
using System.Numerics;
using Hearth;

namespace zr.ui.wui;

/// <summary>A part of a window that scrolls one line of broadcast text through a strip.</summary>
public class NoticeScroll : IUIBehaviour
{
    /// <summary>Seconds from one end to the other.</summary>
    private const float DURATION = 10;

    private Label _content = null!;
    private RectTransform _clip = null!;
    private TweenPosition? _tween;

    /// <summary>
    /// For a strip 300 wide this is x = -149.
    /// </summary>
    private Vector2 Start => new(-_clip.Rect.Width / 2 + 1, 0);

    public override void InitBehaviour()
    {
        _content = Window!.FindChild<Label>("ContentText")!;
        _clip = Window.FindChild<RectTransform>("Clip")!;
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_CHAT_TRUMPET_CONTENT, ContentUpdate);
        base.InitBehaviour();
    }

    public override void EnableBehaviour(bool isEnable)
    {
        Show("");
        base.EnableBehaviour(isEnable);
    }

    public override void DestroyBehaviour()
    {
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_CHAT_TRUMPET_CONTENT, ContentUpdate);
        base.DestroyBehaviour();
    }

    /// <summary>Shows a text, which stands still if it fits.</summary>
    public void ContentUpdate(CEventBaseArgs? args)
    {
        if (!IsEnable)
            return;

        // An argument that is missing or not a string clears the line.
        Show(args?.arg as string ?? "");
        if (_tween.IsAlive())
            _tween.Enabled = false;
        var (width, strip) = (_content.PreferredWidth, _clip.Rect.Width);
        // With a strip of 300 and a text of 400 the target is x = -550; a longer text goes further
        // in the same DURATION.
        if ((int)width > (int)strip)
            _tween = TweenPosition.Begin(_content.SceneObject, DURATION, new Vector3(-strip / 2 - width, 0, 0));
    }

    private void Show(string text)
    {
        _content.Text = text;
        _content.Rect.AnchoredPosition = Start;
    }
}
