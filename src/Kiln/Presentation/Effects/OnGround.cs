using Hearth;
using zr;

namespace Kiln;

/// <summary>Places its part of an effect on the ground below, however high the blow lands.</summary>
public sealed class OnGround : Behaviour
{
    protected override void OnEnabled()
    {
        // A copy that is used again still lies where the last blow was.
        var place = (Transform.Parent ?? Transform).Position;
        if (PhysicsHelp.GetHeight(place.X, place.Z) is var height and not PhysicsHelp.ILLEGAL_HEIGHT)
            Transform.Position = place with { Y = height };
    }
}
