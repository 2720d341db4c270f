using System.Numerics;

namespace Hearth;

/// <summary>Each joint is a small mass that lags behind its animated place; the bones are then turned towards the masses.</summary>
public sealed partial class SpringBone : IAnimated
{
    private const int MostSteps = 4;

    /// <summary>A root that moves further than this in one frame was teleported, and the chain moves with it.</summary>
    private const float LongestMove = 2;

    /// <summary>Joints, parents before their children; empty while the chain rests.</summary>
    private readonly List<Joint> _joints = [];

    bool IAnimated.IsListed { get; set; }

    bool IAnimated.FollowsPose => true;

    private bool IsTooFar => DisabledAtDistance && (ReferenceObject.IsAlive() ? ReferenceObject : Camera.Main?.Transform) is { } viewer
        && Vector3.Distance(viewer.Position, Transform.Position) > DistanceToObject;

    protected internal override void OnEnabled() => Application.Animations.Add(this);

    protected internal override void OnDisabled() => Rest();

    void IAnimated.Advance(float seconds)
    {
        if (Weight <= 0 || !Root.IsAlive() || IsTooFar || _joints.Exists(static joint => joint.Bone is { Destroyed: true }))
        {
            Rest();
            return;
        }
        if (_joints.Count > 0 && (_joints[0].Bone != Root || Vector3.Distance(Root.Position, _joints[0].Place) > LongestMove))
            Rest();
        if (_joints.Count == 0)
            AddChain(Root);

        foreach (var joint in _joints)
            joint.TakePose();
        var steps = seconds > 0 ? Math.Clamp((int)MathF.Round(seconds * UpdateRate), 1, MostSteps) : 0;
        var move = _joints[0].Target - _joints[0].Place;
        var radius = Radius * Transform.LocalToWorld.X.Length();
        for (var i = 0; i < steps; i++)
            Step(seconds / steps, move / steps, radius);
        foreach (var joint in _joints)
            joint.TurnParent(Math.Min(Weight, 1));
    }

    /// <summary>Returns to the animated pose; the next step starts there without speed.</summary>
    private void Rest()
    {
        foreach (var joint in _joints)
            joint.Unturn();
        _joints.Clear();
    }

    private void AddChain(Transform root)
    {
        AddJoint(root, null);
        var length = 0f;
        foreach (var joint in _joints)
            length = Math.Max(length, joint.Along);
        foreach (var joint in _joints)
            joint.Part = length > 0 ? joint.Along / length : 0;
    }

    private void AddJoint(Transform bone, Joint? parent)
    {
        var joint = new Joint(bone, parent, default);
        _joints.Add(joint);
        for (var i = 0; i < bone.ChildCount; i++)
        {
            if (Exclusions?.Contains(bone.GetChild(i)) != true)
                AddJoint(bone.GetChild(i), joint);
        }
        var tip = EndLength > 0 ? bone.LocalPosition * EndLength : EndOffset;
        if (joint.Children == 0 && tip != default)
            _joints.Add(new Joint(null, joint, tip));
    }

    private void Step(float seconds, Vector3 move, float radius)
    {
        _joints[0].Place += move;
        foreach (var joint in _joints)
        {
            if (joint.Parent is not { } parent)
                continue;
            var part = joint.Part;
            var carried = move * Strength(Inertness, InertnessCurve, part);
            var damping = Math.Min(1, Strength(Damping, DampingCurve, part) + (joint.Touches ? Strength(Friction, FrictionCurve, part) : 0));
            var speed = (joint.Place - joint.Before) * (1 - damping);
            joint.Before = joint.Place + carried;
            joint.Place += carried + speed + (Gravity + Force) * (seconds * seconds);
            Restrain(joint, parent, part, radius);
        }
    }

    private void Restrain(Joint joint, Joint parent, float part, float radius)
    {
        var home = parent.Place + joint.Target - parent.Target;
        joint.Place = Vector3.Lerp(joint.Place, home, Strength(Elasticity, ElasticityCurve, part));
        joint.Place = Vectors.MoveTowards(home, joint.Place, 2 * joint.Length * (1 - Strength(Stiffness, StiffnessCurve, part)));

        joint.Touches = false;
        radius *= RadiusCurve?.Evaluate(part) ?? 1;
        for (var i = 0; i < Colliders?.Count; i++)
            joint.Touches |= Colliders[i] is { IsUsable: true } collider && collider.Push(ref joint.Place, radius);

        if (FreezeAxis != 0)
        {
            var axis = FreezeAxis switch { 1 => parent.Bone!.Right, 2 => parent.Bone!.Up, _ => parent.Bone!.Forward };
            joint.Place -= axis * Vector3.Dot(joint.Place - home, axis);
        }
        joint.Place = parent.Place + Vectors.Normalize(joint.Place - parent.Place) * joint.Length;
    }

    private static float Strength(float value, Curve? curve, float part) =>
        Math.Clamp(curve is { Keys.Length: > 0 } ? value * curve.Evaluate(part) : value, 0, 1);

    /// <summary>A bone's origin, or the tip of an end bone; places are in world space.</summary>
    private sealed class Joint
    {
        public Vector3 Place;
        public Vector3 Before;

        /// <summary>The joint's place in the animated pose.</summary>
        public Vector3 Target;

        /// <summary>Distance from the parent joint in the animated pose.</summary>
        public float Length;

        public bool Touches;

        private readonly Vector3 _tip;
        private Quaternion _animated;
        private Quaternion? _turned;

        public Joint(Transform? bone, Joint? parent, Vector3 tip)
        {
            (Bone, Parent, _tip) = (bone, parent, tip);
            Place = Before = Target = Posed;
            Along = parent is null ? 0 : parent.Along + Vector3.Distance(Place, parent.Place);
            parent?.Children += 1;
        }

        public Transform? Bone { get; }

        public Joint? Parent { get; }

        /// <summary>Distance from the root along the chain.</summary>
        public float Along { get; }

        /// <summary><see cref="Along"/> as a part of the longest chain, 0 to 1.</summary>
        public float Part { get; set; }

        public int Children { get; private set; }

        private Vector3 Posed => Bone?.Position ?? Parent!.Bone!.PointToWorld(_tip);

        public void TakePose()
        {
            Unturn();
            Target = Posed;
            Length = Parent is null ? 0 : Vector3.Distance(Target, Parent.Target);
        }

        /// <summary>Restores the animated rotation, unless an animator has posed the bone since.</summary>
        public void Unturn()
        {
            if (Bone.IsAlive() && Bone.LocalRotation == _turned)
                Bone.LocalRotation = _animated;
            _turned = null;
        }

        /// <summary>A bone with several children cannot follow them all, so it is not turned.</summary>
        public void TurnParent(float weight)
        {
            if (Parent is not { Children: 1, Bone: { } bone })
                return;
            var swing = Rotations.Between(Posed - bone.Position, Place - Parent.Place);
            Parent._animated = bone.LocalRotation;
            bone.Rotation = (weight < 1 ? Quaternion.Slerp(Quaternion.Identity, swing, weight) : swing) * bone.Rotation;
            Parent._turned = bone.LocalRotation;
        }
    }
}
