using System.Globalization;
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>A child of a button that lights up for a moment; it may be missing.</summary>
internal sealed class ButtonFlash(SceneObject? light, float seconds)
{
    public const float CooledDownSeconds = 0.5f;
    public const float CastSeconds = 2;

    private DelayEnableComponent? _hider;

    public static void Restart(SceneObject? light)
    {
        CommonTool.SetActive(light, false);
        CommonTool.SetActive(light, true);
    }

    public void Show()
    {
        if (light == null)
            return;

        Restart(light);
        _hider ??= light.GetOrAddComponent<DelayEnableComponent>();
        (_hider.DelayTime, _hider.SetEnable) = (seconds, false);
        _hider.Start();
    }

    public void Stop() => _hider?.OnStop();
}

/// <summary>Shows a skill's cooldown on a button: a shade that runs down, the seconds, and a blink at the end.</summary>
internal sealed class CooldownFace(SceneObject? cover, Image? shade, Label? label, SceneObject? blink)
{
    private bool _wasCooling;

    /// <summary>Tenths of a second on the label; a new text is created only when they change.</summary>
    private int? _shownTenths;

    public ButtonFlash Blink { get; } = new(blink, ButtonFlash.CooledDownSeconds);

    public void Show(Skill skill)
    {
        var isCooling = skill.IsInCD();
        CommonTool.SetActive(cover, isCooling);
        if (isCooling && shade != null && skill.GetCurrentCD() is { } cooldown)
        {
            ShowSeconds(cooldown.GetRemainSeconds());
            shade.FillAmount = cooldown.GetCDPercent();
        }
        else if (!isCooling && _wasCooling)
        {
            ClearSeconds();
            Blink.Show();
        }
        _wasCooling = isCooling;
    }

    public void Hide()
    {
        CommonTool.SetActive(cover, false);
        ClearSeconds();
    }

    public void ShowSeconds(float seconds)
    {
        var tenths = (int)MathF.Round(seconds * 10);
        if (tenths != _shownTenths)
            label?.Text = (tenths / 10f).ToString("N1", CultureInfo.InvariantCulture);
        _shownTenths = tenths;
    }

    public void ClearSeconds()
    {
        label?.Text = "";
        _shownTenths = null;
    }
}

/// <summary>The key that clicks a button, and the label that shows the key. Only the PC editions have them.</summary>
internal sealed class ButtonKey
{
    private readonly SceneObject _button;
    private readonly SceneObject? _label;
    private readonly KeyCode? _key;

    /// <param name="button">The button whose name identifies the key's row.</param>
    public ButtonKey(SceneObject button)
    {
        _button = button;
        if (!Const.IsPCRelease)
            return;

        _label = UIHelper.FindChild(button, "Key");
        if (DBManager.Instance.GetDB<DBPCKeyCode>()?.GetKeyCodeInfo(button.Name) is not { } row)
            return;
        _key = (KeyCode)row.KeyCode;
        UIHelper.FindChild(_label, "Text")?.GetComponent<Label>()?.Text = row.ShowChar;
    }

    /// <summary>Whether the key has just gone down and the button must act.</summary>
    public bool TakePress() => _key is { } key && Application.Input.KeyWentDown(key) && GameInput.Instance.TakeKeyPress(_button);

    public void ShowLabel(bool isShown) => CommonTool.SetActive(_label, isShown);
}

/// <summary>The window that describes a skill while its button is held or pointed at.</summary>
internal static class SkillDescription
{
    private const string Window = "UISkillDescTipsWindow";

    public static bool IsShown => UIManager.Instance.GetWindow(Window) != null;

    /// <summary>Shows the window at its default position.</summary>
    public static void Show(DBDataAllSkill.AllSkillInfo skill) => Show(skill, Vector3.Zero, Vector2.Zero);

    /// <param name="skill">The skill to describe.</param>
    /// <param name="place">The button's position in the interface's world.</param>
    /// <param name="size">The space to leave for the button.</param>
    /// <param name="more">Up to three more arguments for the window: null, whether the pointer only hovers, and a second skill to describe.</param>
    public static void Show(DBDataAllSkill.AllSkillInfo skill, Vector3 place, Vector2 size, params object?[] more) =>
        UIManager.Instance.ShowWindow(Window, [skill, place, size, .. more]);

    public static void Close() => UIManager.Instance.CloseWindow(Window);
}
