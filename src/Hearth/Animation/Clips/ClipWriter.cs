namespace Hearth;

/// <summary>Applies moments of one clip to a plain object and the objects below it.</summary>
internal sealed class ClipWriter(Transform root, AnimationClip clip)
{
    private readonly ValueWriter[] _values = ValueWriter.Bind(root, clip.Values);
    private readonly Transform?[] _bones = Array.ConvertAll(clip.Bones, bone => bone.Path.Length == 0 ? root : root.Find(bone.Path));

    /// <param name="time">Seconds into the clip.</param>
    public void Write(float time)
    {
        foreach (var value in _values)
            value.Write(time);
        var moment = new ClipMoment(clip.Length > 0 ? time / clip.Length : 1);
        for (var i = 0; i < _bones.Length; i++)
        {
            if (_bones[i] is not { Destroyed: false } bone)
                continue;
            var pose = new BonePose(bone.LocalPosition, bone.LocalRotation, bone.LocalScale);
            clip.Bones[i].Sample(ref moment, ref pose);
            bone.SetLocalPose(pose.Position, pose.Rotation, pose.Scale);
        }
    }
}
