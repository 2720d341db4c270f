using Hearth;

/// <summary>Shows or hides its object, or a list of others, depending on the type of the current instance.</summary>
[ScriptVisible]
public class UIVisibleControlComponent : Behaviour
{
    private static readonly List<UIVisibleControlComponent> _all = [];

    /// <summary>Whether to show and hide the listed objects instead of the component's own.</summary>
    [Stored] public bool m_ControlChild;
    [Stored] public SceneObject?[] m_ChildList = [];

    /// <summary>A type listed here also needs its subtype listed as visible. In all four lists, 0 means any.</summary>
    [Stored] public List<uint> VisibleWarTypes = [];
    [Stored] public List<uint> InvisibleWarTypes = [];
    [Stored] public List<uint> VisibleWarSubTypes = [];
    [Stored] public List<uint> InvisibleWarSubTypes = [];

    /// <summary>"ExitButton" or "TaskAndTeam": lets the game override the lists.</summary>
    [Stored] public string m_SpecialFlagStr = "";

    private bool _hasLooked;

    /// <summary>Called when the player enters another instance.</summary>
    public static void UpdateVisibleState()
    {
        foreach (var control in _all.ToArray())
        {
            if (control.IsAlive())
                control.SetVisibleState();
        }
    }

    public void SetVisibleState()
    {
        if (AssemblyBridge.Instance.ComponentEmployer is not { } game)
            return;
        _hasLooked = true;
        var isShown = IsShownIn(game, game.GetWarType(), game.GetWarSubType());
        foreach (var target in m_ControlChild ? m_ChildList : [SceneObject])
            target.SetShown(isShown);
    }

    protected override void OnCreated() => _all.Add(this);

    protected override void OnStart() => _hasLooked = false;

    protected override void OnUpdate()
    {
        if (!_hasLooked)
            SetVisibleState();
    }

    protected override void OnDestroyed() => _all.Remove(this);

    private bool IsShownIn(IComponentEmployee game, uint type, uint subType)
    {
        if (!string.IsNullOrEmpty(m_SpecialFlagStr))
        {
            game.CheckCanShowComponent(type, subType, m_SpecialFlagStr, out var overrules, out var isVisible);
            if (overrules)
                return isVisible;
        }
        return !Matches(InvisibleWarTypes, type) && !Matches(InvisibleWarSubTypes, subType)
            && (Matches(VisibleWarSubTypes, subType) || !Matches(VisibleWarTypes, type));
    }

    private static bool Matches(List<uint> list, uint value) => list.Contains(0) || list.Contains(value);
}
