namespace Hearth;

/// <summary>Takes hits on its rectangle and draws nothing.</summary>
public class TouchArea : Graphic
{
    protected override void FillMesh(UiMesh mesh)
    {
    }
}
