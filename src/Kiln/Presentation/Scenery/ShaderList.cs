using Hearth;

/// <summary>Keeps shaders loaded with a scene; no code reads it.</summary>
public class ShaderList : Behaviour
{
    [Stored] public List<Shader?> AllShader = [];
}

/// <summary>A <see cref="ShaderList"/> under the name that other scenes use.</summary>
public class ShadersList : Behaviour
{
    [Stored] public List<Shader?> list = [];
}
