namespace Hearth;

/// <summary>Switches off all its other toggles when one is switched on.</summary>
public sealed class ToggleGroup : UiBehaviour
{
    private readonly List<Toggle> _toggles = [];

    /// <summary>Whether the player may switch off the toggle that is on.</summary>
    [Stored] public bool AllowsAllOff { get; set; }

    internal void Join(Toggle toggle)
    {
        if (!_toggles.Contains(toggle))
            _toggles.Add(toggle);
    }

    internal void Leave(Toggle toggle) => _toggles.Remove(toggle);

    internal void SwitchOthersOff(Toggle chosen)
    {
        using var toggles = new Snapshot<Toggle>();
        toggles.Items.AddRange(_toggles);
        foreach (var toggle in toggles.Items)
            if (toggle != chosen)
                toggle.IsOn = false;
    }
}
