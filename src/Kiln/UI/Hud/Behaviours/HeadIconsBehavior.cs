/*
 * Maps names to pictures above one actor, and keeps each style even while there is no model to
 * carry the component. SetIconComponent draws at once if the actor's resources are loaded;
 * otherwise the entry waits until OnAfterCreate runs UpdateOwnerTrans over the whole map. Both
 * ways use Apply, which creates a missing component and gives it the stored style. Height changes
 * arrive through OnModelChange and go to the pictures as a new Offset.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Keeps any number of named pictures above an actor's head.</summary>
[ScriptVisible]
public class HeadIconsBehavior(Actor act) : HeadBehavior(act)
{
    public const string ArenaGrade = "ArenaGrade";
    public const string Title = "Title";
    public const string Mine = "Mine";
    public const string Team = "Team";
    public const string PK = "PK";
    public const string PK2 = "PK2";
    public const string BossBg = "BossBg";
    public const string Boss = "Boss";

    /// <summary>A picture; its component is null while the actor's model is not loaded.</summary>
    public class IconInfo(UI3DImage? iconComponent, UI3DImage.StyleInfo styleInfo)
    {
        public UI3DImage? IconComponent = iconComponent;
        public UI3DImage.StyleInfo StyleInfo = styleInfo;
    }

    private readonly OrderedDictionary<string, IconInfo> _icons = [];

    public Vector3 Offset
    {
        set
        {
            foreach (var icon in _icons.Values)
                icon.IconComponent?.Offset = value;
        }
    }

    /// <summary>Adds a picture, or replaces the style of the one that has the name.</summary>
    public void SetIconComponent(string name, UI3DImage.StyleInfo styleInfo)
    {
        // The right side is evaluated before the entry is replaced, so GetIconComponent still
        // finds the old component. It moves into the new entry, and a second call with the same
        // name restyles the picture instead of adding another.
        var icon = _icons[name] = new IconInfo(GetIconComponent(name), styleInfo);
        if (mOwner is { IsResLoaded: true })
            Apply(icon);
    }

    public void RemoveIconComponent(string name)
    {
        if (_icons.Remove(name, out var icon))
            EngineObject.Destroy(icon.IconComponent);
    }

    public UI3DImage? GetIconComponent(string name) => _icons.GetValueOrDefault(name)?.IconComponent;

    public bool HasComponent(string name) => GetIconComponent(name).IsAlive();

    public void UpdateOwnerTrans(Transform? trans)
    {
        foreach (var icon in _icons.Values)
        {
            Apply(icon);
            icon.IconComponent?.SetOwnerTrans(trans);
        }
    }

    public override void EnableBehaviors(bool enable)
    {
        foreach (var icon in _icons.Values)
        {
            if (icon.IconComponent.IsAlive())
                icon.IconComponent.Visible = icon.IconComponent.Enabled = enable;
        }
    }

    public override void UnInitBehaviors()
    {
        base.UnInitBehaviors();
        foreach (var icon in _icons.Values)
            EngineObject.Destroy(icon.IconComponent);
        // The styles go too, so each name has to be set again before it can reappear.
        _icons.Clear();
    }

    public override void OnAfterCreate(CEventBaseArgs? args)
    {
        UpdateOwnerTrans(mOwner?.GetModelParent()?.Transform);
        // Must follow UpdateOwnerTrans: the setter stores nothing and reaches only components that
        // already exist.
        Offset = HeadTop;
    }

    public override void OnModelChange(CEventBaseArgs? args) => Offset = HeadTop;

    private void Apply(IconInfo icon)
    {
        // Without a model the component stays null and only the style is kept, so a later Apply
        // can still create the picture.
        if (!icon.IconComponent.IsAlive())
            icon.IconComponent = mOwner?.GetModelParent()?.AddComponent<UI3DImage>();
        icon.IconComponent?.ResetStyleInfo(icon.StyleInfo);
    }
}
