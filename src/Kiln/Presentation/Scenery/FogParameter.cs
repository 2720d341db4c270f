using Hearth;

/// <summary>Copies its values to the scene's fog whenever they change, so that a clip can animate them.</summary>
public class FogParameter : Behaviour
{
    private const float Unset = -1;

    [Stored] public Color FogColor = Color.Black;
    [Stored] public float FogStartDis = Unset;
    [Stored] public float FogEndDis = Unset;

    private Color _color = Color.Black;
    private float _start = Unset;
    private float _end = Unset;

    protected override void OnUpdate()
    {
        var around = Application.Scenes.Active.Surroundings;
        if (FogColor != _color)
            around.FogColor = _color = FogColor;
        if (FogStartDis != _start)
            around.FogStart = _start = FogStartDis;
        if (FogEndDis != _end)
            around.FogEnd = _end = FogEndDis;
    }
}
