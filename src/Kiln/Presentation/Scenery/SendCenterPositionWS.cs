using System.Numerics;
using Hearth;

/// <summary>Passes a target's position to the material of the renderer beside it.</summary>
public class SendCenterPositionWS : Behaviour
{
    private static readonly int _centerId = ShaderProperty.Id("_CenterPositionWS");

    [Stored] public Transform? target;

    private Material? _material;

    protected override void OnStart() => _material = GetComponent<Renderer>()?.SharedMaterial;

    protected override void OnUpdate()
    {
        if (_material.IsAlive() && target.IsAlive())
            _material.SetVector(_centerId, new Vector4(target.Position, 0));
    }
}
