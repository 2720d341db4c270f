using System.Numerics;
using Hearth;

namespace zr.ui;

/// <summary>The padlock over a widget whose system is closed; the lock service shows and hides it.</summary>
[ScriptVisible]
public class LockIcon : Behaviour
{
    /// <summary>How the target image looks while the system is closed.</summary>
    [ScriptVisible]
    public enum State
    {
        USE_COLOR = 1,
        USE_GREY_COMPONENT = 2,
    }

    private const float DefaultX = -19.7f;
    private const float DefaultY = -20.7f;

    /// <summary>How far the cover extends beyond each edge of the widget.</summary>
    private const float Overhang = 3;
    private static readonly Color _defaultColor = new(0.78f, 0.78f, 0.78f, 1);

    [Stored] public State Model = State.USE_COLOR;

    /// <summary>The system whose closing locks the widget; 0 if none.</summary>
    [Stored] public uint SystemId;

    /// <summary>The widget's own cover, used instead of a copy of the shared one.</summary>
    [Stored] public SceneObject? ExpectObj;
    [Stored] public bool UseDefaultPos = true;

    /// <summary>Position of the padlock from the cover's upper right corner.</summary>
    [Stored] public float DeltaX = DefaultX;
    [Stored] public float DeltaY = DefaultY;
    [Stored] public float Scale = 1;
    [Stored] public Image? TargetImage;
    [Stored] public bool UseDefaultColor = true;
    [Stored] public Color ExpectColor = _defaultColor;
    public GreyMaterialComponent? GreyComponent;

    private SceneObject? _ownCover;

    public SceneObject? RealObj => ExpectObj.IsAlive() ? ExpectObj : _ownCover;

    private static IComponentEmployee? Game => AssemblyBridge.Instance.ComponentEmployer;

    public void SetSystemId(uint id)
    {
        UnBind();
        SystemId = id;
        Bind();
        FreshUI();
    }

    public void Bind() => Game?.FireClientEvent(Game.GetClientEvent_Lock_Bind(), this);

    public void UnBind() => Game?.FireClientEvent(Game.GetClientEvent_Lock_UnBind(), this);

    public void FreshUI()
    {
        if (UseDefaultPos)
            (DeltaX, DeltaY) = (DefaultX, DefaultY);
        if (UseDefaultColor)
            ExpectColor = _defaultColor;
        if (RealObj is not { } cover || !cover.IsAlive())
            return;
        if (cover.GetComponent<RectTransform>() is { } rect)
        {
            cover.Transform.SetParent(Transform);
            Place(rect, Vector2.Zero, Vector2.Zero, 1);
            rect.OffsetMin = new Vector2(-Overhang);
            rect.OffsetMax = new Vector2(Overhang);
        }
        if (cover.Transform.Find("Lock")?.Rect is { } padlock)
            Place(padlock, Vector2.One, new Vector2(DeltaX, DeltaY), Scale);
        if (cover.GetComponent<Button>() is not { } button)
            return;
        button.Clicked.RemoveAll();
        button.Clicked.Add(() => Game?.ClickLockIcon(SystemId));
    }

    protected override void OnCreated()
    {
        if (!ExpectObj.IsAlive())
            _ownCover = Game?.GetLockIconSceneObj();
        FreshUI();
    }

    protected override void OnEnabled()
    {
        FreshUI();
        Bind();
    }

    protected override void OnDisabled()
    {
        FreshUI();
        UnBind();
    }

    private static void Place(RectTransform rect, Vector2 anchorMin, Vector2 position, float scale)
    {
        rect.Transform.LocalRotation = Quaternion.Identity;
        rect.Transform.LocalScale = new Vector3(scale, scale, 1);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (anchorMin, Vector2.One, new Vector2(0.5f));
        rect.AnchoredPosition3D = new Vector3(position, 0);
    }
}
