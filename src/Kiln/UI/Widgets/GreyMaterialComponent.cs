/*
 * Switches the picture between the grey and the normal interface material; without a Graphic on
 * the object, just the flag changes.
 */
using Hearth;

/// <summary>Greys the picture of its object.</summary>
public partial class GreyMaterialComponent : Behaviour
{
    private bool _isGrey;

    public bool IsGrey
    {
        get => _isGrey;
        set
        {
            _isGrey = value;
            if (GetComponent<Graphic>() is { } picture)
                picture.Material = value ? Application.Rendering.GreyInterfaceMaterial : Application.Rendering.InterfaceMaterial;
        }
    }
}
