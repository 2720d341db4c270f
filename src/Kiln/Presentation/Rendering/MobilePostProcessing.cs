using System.Numerics;
using Hearth;

namespace MobilePostProcessing;

/// <summary>The effects that are laid over the picture of the camera beside it. Drawing them is not built yet.</summary>
public partial class MobilePostProcessingBehaviour : Behaviour
{
    public MobilePostProcessingProfile profile = new();
}

/// <summary>The settings of all effects of one camera.</summary>
public class MobilePostProcessingProfile
{
    public BlurModel blur = new();
}

/// <summary>The settings of one effect.</summary>
public abstract class MobilePostProcessingModel
{
    private bool _enabled;

    /// <summary>Gets the model's hash code and its new switch.</summary>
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

    /// <summary>The effect has been switched on.</summary>
    public virtual void OnValidate()
    {
    }
}

/// <summary>The settings of a blur.</summary>
public class BlurModel : MobilePostProcessingModel
{
    /// <summary>Streaks away from a point, or an even blur.</summary>
    public enum Method
    {
        RadialBlur = 0,
        FastBlur = 1,
    }

    /// <summary>Read and written whole.</summary>
    public Settings settings { get; set; }

    /// <summary>The method, and what each method needs.</summary>
    public record struct Settings(Method method, FastBlurSettings FastBlur, RadialBlurSettings RadialBlur);

    /// <summary>How strongly an even blur acts, and where.</summary>
    public record struct FastBlurSettings(float blurAmount, Texture? blurMask);

    /// <summary>The number, strength and origin of the streaks.</summary>
    public record struct RadialBlurSettings(Shader? shader, float count, float curIntensity, Vector2 center);
}
