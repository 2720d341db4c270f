using Hearth;

/// <summary>Shows the shadow of the scene's <see cref="SimpleShadowLight"/> on the first renderer at or below it.</summary>
public class SimpleShadowRecv : Behaviour
{
    private Material? _shadow;
    private bool _isAdded;

    public bool Enable
    {
        set
        {
            if (_shadow is null || value == _isAdded || GetComponentInChildren<Renderer>() is not { } renderer)
                return;
            if (value)
                renderer.AppendMaterial(_shadow);
            else
                renderer.RemoveLastMaterial();
            _isAdded = value;
        }
    }

    protected override void OnStart()
    {
        _shadow = SimpleShadowLight.GetLightShadowCamera()?.GetComponent<SimpleShadowLight>()?.ShadowMaterial;
        Enable = _shadow is not null;
    }
}
