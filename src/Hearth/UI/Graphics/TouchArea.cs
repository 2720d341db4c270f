namespace Hearth;

/// <summary>An invisible rectangle that the pointer can hit.</summary>
public class TouchArea : Graphic
{
    protected override void FillMesh(UiMesh mesh)
    {
    }
}
