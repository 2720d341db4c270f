using Hearth;

/// <summary>Keeps the shaders referenced that were made ready at the start.</summary>
public class ShaderVariantInfo : Behaviour
{
    public ShaderVariantCollection? ShaderVariantUsed;
}
