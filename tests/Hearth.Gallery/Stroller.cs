/*
 * Alternates between walks to random places and rests, deciding once per frame and leaving path
 * and movement to Walker.
 */
using System.Numerics;

namespace Hearth.Gallery;

/// <summary>Strolls from place to place, with rests in between.</summary>
internal sealed class Stroller : Walker
{
    private const float Speed = 1.4f;
    private const float Reach = 12;

    private float _restUntil;

    protected override void OnUpdate()
    {
        var chance = Application.Random;
        if (IsWalking)
        {
            Follow(Speed);
            // Follow may just have reached the last corner, and this is the one frame in which the
            // rest can be timed.
            if (!IsWalking)
                _restUntil = Application.Clock.Time + chance.Range(1.5f, 4f);
        }
        else if (Application.Clock.Time >= _restUntil)
        {
            var place = new Vector3(chance.Range(-Reach, Reach), 0, chance.Range(-Reach, Reach));
            // Without mesh near the place it stays idle and tries another one in the next frame.
            if (Application.Navigation.Sample(place, 5, 0, out var nearest))
                GoTo(nearest);
        }
        Show(IsWalking ? "walk" : "idle");
    }
}
