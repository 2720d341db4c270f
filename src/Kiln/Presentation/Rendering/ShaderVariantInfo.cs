using Hearth;

/// <summary>Keeps references to the shaders that were prepared at the start.</summary>
public class ShaderVariantInfo : Behaviour
{
    public ShaderVariantCollection? ShaderVariantUsed;
}
