using Hearth;

/// <summary>Keeps shaders with a scene; no code reads it.</summary>
public class ShaderList : Behaviour
{
    [Stored] public List<Shader?> AllShader = [];
}

/// <summary>The same, as other scenes name it.</summary>
public class ShadersList : Behaviour
{
    [Stored] public List<Shader?> list = [];
}
