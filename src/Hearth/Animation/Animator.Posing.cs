namespace Hearth;

/// <summary>Finds the bones by path and poses them from the current state.</summary>
public sealed partial class Animator
{
    private Transform?[] _bones = [];
    private BonePose[] _neutral = [];

    /// <summary>The pose that a fade starts from.</summary>
    private BonePose[] _faded = [];

    private ValueWriter[] _values = [];
    private AnimatorState? _valuesOf;
    private bool _bound;
    private bool _poseIsOld;

    /// <summary>Number of the last drawn frame in which a camera saw part of the figure.</summary>
    private int _seenInFrame = -1;

    private bool IsSeen => _seenInFrame >= Application.Rendering.FrameNumber;

    /// <summary>Called before a camera draws the figure, which may have been out of sight until then.</summary>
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
        var moment = new ClipMoment(_playhead.Part);
        for (var i = 0; i < _bones.Length; i++)
        {
            // A part of the figure may have been replaced together with its bones.
            if (_bones[i] is { Destroyed: true })
                _bones[i] = FindBone(i);
            var pose = PoseOf(i, ref moment);
            _bones[i]?.SetLocalPose(pose.Position, pose.Rotation, pose.Scale);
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
        var neutral = new BonePose[paths.Length];
        var start = new ClipMoment(0);
        _faded = new BonePose[paths.Length];
        for (var i = 0; i < paths.Length; i++)
        {
            _bones[i] = FindBone(i);
            if (_bones[i] is { } bone)
                neutral[i] = new BonePose(bone.LocalPosition, bone.LocalRotation, bone.LocalScale);
            // A copy of a moving figure starts in an arbitrary pose, so the default state's first pose counts as neutral.
            _states.Default?.Tracks[i]?.Sample(ref start, ref neutral[i]);
        }
        _neutral = _states.Share(neutral);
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

    /// <summary>Makes the current pose the start of the next fade.</summary>
    private void KeepPose()
    {
        var moment = new ClipMoment(_playhead.Part);
        for (var i = 0; i < _bones.Length; i++)
            _faded[i] = PoseOf(i, ref moment);
    }

    /// <summary>A bone's pose at a moment of the current clip, blended with the old pose during a fade.</summary>
    private BonePose PoseOf(int bone, ref ClipMoment moment)
    {
        var pose = _neutral[bone];
        _current!.Tracks[bone]?.Sample(ref moment, ref pose);
        if (_fadeTime >= _fadeLength)
            return pose;
        var faded = _fadeTime / _fadeLength;
        return BonePose.Mix(_faded[bone], pose, faded * faded * (3 - 2 * faded));
    }
}
