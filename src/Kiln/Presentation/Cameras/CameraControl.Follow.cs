/*
 * Moves the rig towards its wanted pose around the target, closing a share of the gap on each
 * call. Place leaves the transform alone while virtual cameras or a push hold it, closes in during
 * a forced focus, and otherwise eases lens and rotation before following or catching up. These
 * paths share the current distance, so each continues from where the last one left it.
 */
using System.Numerics;
using Hearth;

public partial class CameraControl
{
    // Share of a gap closed per frame, at any frame rate.
    private const float Ease = 0.1f;
    private const float CatchUpEase = 0.2f;

    /// <summary>A rig at exactly the wanted distance stands still, so it starts this much further away.</summary>
    private const float RestartGap = 0.1f;

    private const float FocusReached = 0.01f;

    /// <summary>Current distance, moving towards <see cref="FollowDistance"/>.</summary>
    private float _distance = 9;

    private bool _easesPosition;

    private Vector3 WantedForward => Vector3.Transform(Vector3.UnitZ, _wantedRotation);

    private void Place(Vector3 target)
    {
        if (VirtualCameraControl || IsPushing)
        {
            // Adopts the present rotation as the wanted one, so the rig does not swing back when
            // it regains control.
            _baseRotation = _wantedRotation = Transform.Rotation;
            return;
        }

        if (Mode == EMode.CM_FOLLOW_FORCE_FOCUS)
        {
            CloseIn(target);
            return;
        }

        EaseLensAndRotation();
        if (NeedFollowInterpolation)
            CatchUp(target);
        else
            Follow(target);
    }

    private void EaseLensAndRotation()
    {
        RealCamera?.FieldOfView = Numbers.Lerp(RealCamera.FieldOfView, _wantedFov, Ease);
        // Position easing lasts only while the rig still turns; after that, Follow sets the
        // computed place directly.
        if (Rotations.Near(Transform.Rotation, _wantedRotation))
            _easesPosition = false;
        else
            Transform.Rotation = Rotations.Lerp(Transform.Rotation, _wantedRotation, Ease);
    }

    private void EaseOffset(float share)
    {
        if (!Vectors.Near(_wantedOffset, FollowOffset))
            FollowOffset = Vectors.Lerp(FollowOffset, _wantedOffset, share);
    }

    private void Follow(Vector3 target)
    {
        if (FollowDistance == _distance && Vectors.Near(_wantedOffset, FollowOffset))
            return;

        // With a distance of 9 and a wanted 10, successive calls give 9.1 and then 9.19.
        _distance = Numbers.Lerp(_distance, FollowDistance, Ease);
        EaseOffset(Ease);
        var place = target + FollowOffset - WantedForward * _distance;
        // With a child camera selected, height ignores the offset: a level rotation at distance 9
        // puts the rig 9 above the target.
        if (SelectedChildCamera.IsAlive())
            place.Y = target.Y + Vector3.Transform(Vector3.UnitY, _wantedRotation).Y * _distance;
        if (_easesPosition)
            place = Vectors.Lerp(Transform.Position, place, Ease);
        if (Transform.Position != place)
            Transform.Position = place;
    }

    private void CatchUp(Vector3 target)
    {
        EaseOffset(CatchUpEase);
        var point = target + FollowOffset;
        var way = point - Transform.Position;
        // Measured from the rig's real position, so catching up starts there without a jump. From
        // 20 towards 10, the first step gives 18.
        _distance = way.Length();

        var direction = Vectors.Slerp(Vectors.Normalize(way), WantedForward, CatchUpEase);
        var place = point - direction * Numbers.Lerp(_distance, FollowDistance, CatchUpEase);
        // Compares the step with the final place. Once near enough, catching up ends and Follow
        // takes over within the same call.
        if (Vector3.Distance(place, point - WantedForward * FollowDistance) > FollowInterpolationDistance)
        {
            Transform.Position = place;
            return;
        }

        NeedFollowInterpolation = false;
        Follow(target);
    }

    private void CloseIn(Vector3 target)
    {
        // Movement stops within 0.01 of the wanted distance, but the turn towards the focus object
        // below continues.
        if (Math.Abs(_distance - FollowDistance) > FocusReached)
        {
            _distance = Numbers.Lerp(_distance, FollowDistance, Ease);
            var place = target - Transform.Forward * _distance;
            Transform.Position = ForceForwardObject.IsAlive() ? place with { Y = _startHeight } : place;
        }

        if (ForceForwardObject.IsAlive())
            Transform.LookAt(ForceForwardObject.Transform.Position);
    }
}
