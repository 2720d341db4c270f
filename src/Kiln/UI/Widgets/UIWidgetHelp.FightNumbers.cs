using System.Globalization;
using System.Numerics;
using Hearth;
using zr.ui.wui;
using FightEffectType = zr.FightEffectHelp.FightEffectType;

namespace zr.ui;

/// <summary>Numbers and words over the fighters, for the window that shows them.</summary>
public partial class UIWidgetHelp
{
    /// <summary>Seconds that ordinary damage is visible, and any effect without a clip.</summary>
    private const float UsualTime = 2;

    /// <summary>Used by scripts, like <see cref="DamageDelayTime"/>.</summary>
    public static Vector3 DamageScale { get; set; } = new(10, 10, 1);
    public const float DamageDelayTime = 1;

    /// <summary>The window while it is shown; otherwise null.</summary>
    public UIFightEffectWindow? GetFightEffectWindow() =>
        UIManager.Instance.GetWindow(nameof(UIFightEffectWindow)) as UIFightEffectWindow;

    public void ShowDamageValue_Critic(
        long damageValue, float displayTimeScale, bool isLocalPlayer, Actor? actor, Vector3 attacker_world_pos, FightEffectType type)
    {
        if (damageValue < 1 || Place(type, actor) is not { } effect)
            return;
        WriteDamage(effect, damageValue, isLocalPlayer);
        Start(effect, displayTimeScale, null);
        Fly(effect, actor, displayTimeScale, attacker_world_pos);
    }

    public void ShowDamageValue(
        long damageValue, float displayTimeScale, EUnitType unitType, bool isLocalPlayer, Actor? actor, Vector3 attacker_world_pos,
        FightEffectType type)
    {
        if (damageValue < 1 || Place(type, actor) is not { } effect)
            return;
        if (type != FightEffectType.OneHitKill)
            WriteDamage(effect, damageValue, isLocalPlayer);
        Start(effect, displayTimeScale, UsualTime * displayTimeScale);
        Fly(effect, actor, displayTimeScale, attacker_world_pos);
    }

    /// <summary>Shows an effect such as healing, a dodge or an immunity.</summary>
    public void ShowDamageEffect(
        FightEffectType type, long value, float displayTimeScale, Actor? actor, bool show_percent, string push_str)
    {
        if (Place(type, actor) is not { } effect)
            return;
        if (effect.Value is { } label)
            FightEffectHelp.SetEffectValue(
                type, label, value >= 1 && type == FightEffectType.OurDamage ? -value : value, show_percent, push_str);
        Start(effect, displayTimeScale, null);
    }

    /// <returns>False if the window for fight numbers is not shown.</returns>
    public bool ShowBuffTip(string tip)
    {
        if (GetFightEffectWindow() is not { } window)
            return false;
        window.ShowFightingTip(tip);
        return true;
    }

    /// <summary>Whether the number flies away from the attacker, as for damage dealt.</summary>
    public bool TryShowDamageWordAnim(FightEffectType effect_type) =>
        effect_type is >= FightEffectType.EnemyDamage and <= FightEffectType.CriticAttendantDamage
            or >= FightEffectType.Mercenary_damage_1 and <= FightEffectType.CriticMercenaryDamage_2;

    /// <summary>An object of the window, with its place.</summary>
    private readonly record struct FightEffect(SceneObject Object, FightEffectType Type, Vector3 ScenePosition, Vector2 ScreenOffset)
    {
        public Label? Value => Object.Transform.Find("Value")?.GetComponent<Label>();
    }

    private FightEffect? Place(FightEffectType type, Actor? actor)
    {
        if (GetFightEffectWindow() is not { } window)
            return null;
        if (UISceneManager.Instance.IsHaveSceneRendering())
        {
            window.HideAllEffect();
            return null;
        }
        if (window.GetObjectByFightEffectType(type) is not { } go)
            return null;
        window.SetSceneObjectLayoutLevel(go, FightEffectHelp.GetLayoutLevel(type));
        go.Transform.Position = UIFightEffectWindow.GetEffectWorldPosInUIByType(actor, type, out var scenePosition, out var screenOffset);
        go.Transform.LocalPosition = go.Transform.LocalPosition with { Z = 0 };
        return new FightEffect(go, type, scenePosition, screenOffset);
    }

    private static void WriteDamage(FightEffect effect, long damage, bool isLocalPlayer)
    {
        var isLoss = isLocalPlayer || effect.Type == FightEffectType.OurDamage;
        if (effect.Value is { } label)
            label.Text = (isLoss ? -damage : damage).ToString(CultureInfo.InvariantCulture);
    }

    /// <param name="effect">The object to show.</param>
    /// <param name="speed">Speed of the object's clip.</param>
    /// <param name="seconds">Seconds until the object disappears; if null, the length of its clip.</param>
    private static void Start(FightEffect effect, float speed, float? seconds)
    {
        var go = effect.Object;
        go.SetActive(true);
        var animation = go.GetComponentInChildren<ClipAnimation>(includeInactive: true);
        var clip = animation?.DefaultClip;
        if (clip is not null)
            animation!.SetSpeed(clip.Name, speed);
        var delay = go.GetOrAddComponent<DelayEnableComponent>();
        delay.DelayTime = seconds ?? clip?.Length ?? UsualTime;
        delay.SetEnable = false;
        delay.Start();
    }

    private void Fly(FightEffect effect, Actor? actor, float speed, Vector3 attackerPosition)
    {
        if (TryShowDamageWordAnim(effect.Type) && actor?.Trans is { } target && target.IsAlive())
            effect.Object.GetOrAddComponent<UIFightDamageWordAnimComponent>().Show(
                speed, effect.ScenePosition, attackerPosition, target.Position, effect.Type, effect.ScreenOffset);
    }
}
