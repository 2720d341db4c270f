using System.Numerics;
using Hearth;

namespace MobilePostProcessing;

/// <summary>Post-processing effects for the camera beside it.</summary>
public class MobilePostProcessingBehaviour : Behaviour
{
    private static readonly int _center = ShaderProperty.Id("_Center");
    private static readonly int _count = ShaderProperty.Id("_Count");
    private static readonly int _intensity = ShaderProperty.Id("_Intensity");
    private static readonly int _amount = ShaderProperty.Id("_Amount");
    private static readonly int _mask = ShaderProperty.Id("_MaskTex");

    public MobilePostProcessingProfile? profile = new();

    private readonly Material _blur = new(shader: null);
    private Shader? _radialBlur;
    private Shader? _evenBlur;
    private Camera? _camera;

    protected override void OnCreated() => _camera = GetComponent<Camera>();

    /// <summary>A new scene's camera has missed the last change of the graphics level.</summary>
    protected override void OnStart() => Enabled = AssemblyBridge.Instance.ComponentEmployer?.IsOpenPostProcessEffect() ?? true;

    protected override void OnLateUpdate()
    {
        _camera?.Effects.Remove(_blur);
        if (profile?.blur is not { enabled: true, settings: var settings })
            return;
        if (settings.method == BlurModel.Method.RadialBlur)
            Use(settings.RadialBlur);
        else
            Use(settings.FastBlur);
        _camera?.Effects.Add(_blur);
    }

    protected override void OnDisabled() => _camera?.Effects.Remove(_blur);

    private void Use(BlurModel.RadialBlurSettings radial)
    {
        _blur.Shader = radial.shader ?? (_radialBlur ??= Shader.Find("Hearth/Radial Blur"));
        _blur.SetVector(_center, new Vector4(radial.center, 0, 0));
        _blur.SetFloat(_count, radial.count);
        _blur.SetFloat(_intensity, radial.curIntensity);
    }

    private void Use(BlurModel.FastBlurSettings even)
    {
        _blur.Shader = _evenBlur ??= Shader.Find("Hearth/Even Blur");
        _blur.SetFloat(_amount, even.blurAmount);
        _blur.SetTexture(_mask, even.blurMask);
    }
}

/// <summary>The settings of all effects of one camera.</summary>
public class MobilePostProcessingProfile
{
    public BlurModel blur = new();
}

/// <summary>The settings of one effect.</summary>
[ScriptVisible]
public abstract class MobilePostProcessingModel
{
    private bool _enabled;

    /// <summary>Receives the model's hash code and its new state.</summary>
    public Action<int, bool>? OnEnableChanged;

    public bool enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            OnEnableChanged?.Invoke(GetHashCode(), value);
            if (value)
                OnValidate();
        }
    }

    /// <summary>Called when the effect has been switched on.</summary>
    public virtual void OnValidate()
    {
    }
}

/// <summary>The settings of a blur.</summary>
[ScriptVisible]
public class BlurModel : MobilePostProcessingModel
{
    /// <summary>Radial streaks from a point, or an even blur.</summary>
    public enum Method
    {
        RadialBlur = 0,
        FastBlur = 1,
    }

    /// <summary>Always read and written as a whole.</summary>
    public Settings settings { get; set; } = new(Method.RadialBlur, default, new(null, count: 8, curIntensity: 0, center: new Vector2(0.5f)));

    /// <summary>The method, and the settings of each method.</summary>
    public record struct Settings(Method method, FastBlurSettings FastBlur, RadialBlurSettings RadialBlur);

    /// <summary>Strength and mask of an even blur.</summary>
    public record struct FastBlurSettings(float blurAmount, Texture? blurMask);

    /// <summary>Shader of a radial blur, and number, strength and centre of its streaks.</summary>
    public record struct RadialBlurSettings(Shader? shader, float count, float curIntensity, Vector2 center);
}
