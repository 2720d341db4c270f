namespace Hearth;

/// <summary>Finds the bones by path and poses them from the current state, only when somebody may see it.</summary>
public sealed partial class Animator
{
    private Transform?[] _bones = [];
    private BonePose[] _neutral = [];
    private BonePose[] _pose = [];
    private BonePose[] _faded = [];
    private ValueWriter[] _values = [];
    private AnimatorState? _valuesOf;
    private bool _bound;
    private bool _poseIsOld;

    /// <summary>Number of the last drawn frame in which a camera saw part of the figure.</summary>
    private int _seenInFrame = -1;

    private bool IsSeen => _seenInFrame >= Application.Rendering.FrameNumber;

    /// <summary>Poses a figure that was out of sight before it is drawn.</summary>
    internal void PoseForCamera(int frame)
    {
        _seenInFrame = frame;
        PoseIfOld();
    }

    private void PoseIfOld()
    {
        if (!_poseIsOld || _current is null)
            return;
        _poseIsOld = false;
        Bind();
        foreach (var bone in _bones)
            Prefetch.Of(bone);
        _neutral.CopyTo(_pose, 0);
        Sample(_current, _playhead.Part, _pose);
        if (_fadeTime < _fadeLength)
            Fade();
        for (var i = 0; i < _bones.Length; i++)
        {
            // A part of the figure may have been replaced together with its bones.
            if (_bones[i] is { Destroyed: true })
                _bones[i] = FindBone(i);
            _bones[i]?.SetLocalPose(_pose[i].Position, _pose[i].Rotation, _pose[i].Scale);
        }
        foreach (var value in _values)
            value.Write(_playhead.Time);
    }

    private void Bind()
    {
        if (!_bound)
        {
            _bound = true;
            BindBones();
        }
        if (_valuesOf == _current)
            return;
        _valuesOf = _current;
        _values = ValueWriter.Bind(Transform, _current!.Clip.Values);
    }

    private void BindBones()
    {
        var paths = _states!.BonePaths;
        _bones = new Transform?[paths.Length];
        _neutral = new BonePose[paths.Length];
        _pose = new BonePose[paths.Length];
        _faded = new BonePose[paths.Length];
        for (var i = 0; i < paths.Length; i++)
        {
            _bones[i] = FindBone(i);
            if (_bones[i] is { } bone)
                _neutral[i] = new BonePose(bone.LocalPosition, bone.LocalRotation, bone.LocalScale);
        }
        // A copy of a moving figure starts in an arbitrary pose, so the default state's first pose counts as neutral.
        if (_states.Default is { } start)
            Sample(start, 0, _neutral);
        _neutral.CopyTo(_pose, 0);
        _neutral.CopyTo(_faded, 0);
    }

    private Transform? FindBone(int index)
    {
        var path = _states!.BonePaths[index];
        return path.Length == 0 ? Transform : Transform.Find(path);
    }

    /// <summary>Restores the neutral pose before the bones are looked up again.</summary>
    private void ForgetBones()
    {
        if (!_bound)
            return;
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_bones[i].IsAlive())
                _bones[i]!.SetLocalPose(_neutral[i].Position, _neutral[i].Rotation, _neutral[i].Scale);
        }
        _bound = false;
        _valuesOf = null;
    }

    private static void Sample(AnimatorState state, float part, BonePose[] pose)
    {
        var tracks = state.Clip.Bones;
        for (var i = 0; i < tracks.Length; i++)
            tracks[i].Sample(part, ref pose[state.BoneOfTrack[i]]);
    }

    private void KeepPose() => _pose.CopyTo(_faded, 0);

    private void Fade()
    {
        var part = _fadeTime / _fadeLength;
        part = part * part * (3 - 2 * part);
        for (var i = 0; i < _pose.Length; i++)
            _pose[i] = BonePose.Mix(_faded[i], _pose[i], part);
    }
}
