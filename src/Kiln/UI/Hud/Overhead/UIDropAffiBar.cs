using System.Numerics;
using Hearth;
using zr.ui.wui;

/// <summary>Shows above a drop who owns it. It stays hidden until it is made visible, which works only once the window exists.</summary>
[ScriptVisible]
public class UIDropAffiBar : HudFollower
{
    private Transform? _head;
    private Label? _label;

    /// <summary>Offset from the bar's own object, used while there is no head.</summary>
    public Vector3 Offset { get; set; }
    public Vector3 HeadOffset { get; set; } = new(0, 0.8f, 0);
    public Vector3 ScreenOffset { get; set; }

    public string AffiPlayerName
    {
        get;
        set
        {
            field = value;
            _label?.Text = value;
        }
    } = "";

    public void SetHeadTrans(Transform? head) => _head = head;

    public override void Init()
    {
        Window!.FindWidgetByPath(nameof(UIDropAffiBar))?.SetActive(false);
        Trans = Window.CopyOf(nameof(UIDropAffiBar), Vector3.One);
        Visible = false;
        ScreenOffset = Vector3.Zero;
        _label = UIHelper.FindChild(Trans, nameof(AffiPlayerName))?.GetComponent<Label>();
        _label?.Text = AffiPlayerName;
    }

    public override void UpdatePosition()
    {
        if (Visible)
            Trans.FollowInPicture(_head.IsAlive() ? _head.Position + HeadOffset : Transform.Position + Offset, ScreenOffset);
    }

    // Overridden, since only the bar's owner shows and hides it.
    protected override void OnEnabled()
    {
    }

    protected override void OnDisabled()
    {
    }
}
