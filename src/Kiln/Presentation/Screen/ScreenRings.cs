using Hearth;

namespace Kiln;

/// <summary>Rings that spread over the picture of the camera beside it, starting when it is enabled.</summary>
public class ScreenRings : Behaviour
{
    private static readonly int _front = ShaderProperty.Id("_Front");

    /// <summary>Speed in picture heights per second.</summary>
    [Stored] public float Speed = 0.8f;

    private readonly Material _rings = new("Hearth/Rings");

    protected override void OnEnabled()
    {
        _rings.SetFloat(_front, 0);
        GetComponent<Camera>()?.Effects.Add(_rings);
    }

    protected override void OnUpdate() => _rings.SetFloat(_front, _rings.GetFloat(_front) + Speed * Application.Clock.Delta);

    protected override void OnDisabled() => GetComponent<Camera>()?.Effects.Remove(_rings);
}
