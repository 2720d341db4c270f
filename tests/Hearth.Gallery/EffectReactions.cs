using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Flies around its place, so that its trail can be seen.</summary>
internal sealed class Circling : Behaviour
{
    private Vector3 _middle;

    protected override void OnStart() => _middle = Transform.LocalPosition;

    protected override void OnUpdate()
    {
        var (sin, cos) = MathF.SinCos(Application.Clock.Time * 3);
        Transform.LocalPosition = _middle + new Vector3(3.4f * cos, 0.4f * MathF.Sin(Application.Clock.Time * 5), 1.1f * sin);
    }
}

/// <summary>Moves one value of a figure's materials to and fro between 0 and 1.</summary>
internal sealed class Changing : Behaviour
{
    private Renderer[] _parts = [];

    public string Property { get; set; } = "";

    protected override void OnStart() => _parts = GetComponentsInChildren<Renderer>();

    protected override void OnUpdate()
    {
        var value = Math.Clamp(0.5f + 0.62f * MathF.Cos(Application.Clock.Time * 0.9f), 0, 1);
        foreach (var part in _parts)
            part.Properties.SetFloat(ShaderProperty.Id(Property), value);
    }
}

/// <summary>Shows a part of the village together with a page, in place of the Warden.</summary>
internal sealed class Stage : Behaviour
{
    public SceneObject? Shown { get; set; }

    public SceneObject? Hidden { get; set; }

    protected override void OnEnabled() => Switch(true);

    protected override void OnDisabled() => Switch(false);

    private void Switch(bool on)
    {
        if (!Shown.IsAlive() || !Hidden.IsAlive())
            return;
        Shown.SetActive(on);
        Hidden.SetActive(!on);
    }
}
