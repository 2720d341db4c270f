using System.Numerics;
using Hearth;

namespace zr;

/// <summary>A timed effect with its sound, played at a node of a model.</summary>
public partial class AnimationEffect
{
    /// <summary>How many copies of one template can be visible at once.</summary>
    public const int MaxCount = 5;

    /// <summary>The number of the next effect; starts at 0 in each scene.</summary>
    public static uint EffectID;

    private readonly ResInitData _data;
    private readonly SceneObject? _target;
    private readonly float _targetRadius;
    private DelayTimeComponent.EndCallBack? _ended;

    /// <param name="endCallback">Gets the boxed <see cref="UID"/>. Never called for a sound without an effect.</param>
    public AnimationEffect(ResInitData data, SceneObject? target, float targetRadius, DelayTimeComponent.EndCallBack? endCallback)
    {
        (_data, _target, _targetRadius, _ended) = (data, target, targetRadius, endCallback);
        UID = EffectID++;
        LoadEffectRes();
    }

    public uint UID { get; }

    public bool HasEnded { get; private set; }

    private bool NamesNode => !string.IsNullOrEmpty(_data.BindNode);

    public void AddDestoryCallback(DelayTimeComponent.EndCallBack callback) => _ended += callback;

    private void LoadEffectRes()
    {
        if (string.IsNullOrEmpty(_data.Effect))
            BindAudio(new SceneObject("AnimationEffect"));
        else
            EffectManager.Instance.GetEffectEmitter(_data.Effect, MaxCount).CreateInstance(InitEffectObject);
    }

    private void BindAudio(SceneObject holder)
    {
        if (_data.Audio is not (null or "" or "0"))
            AudioManager.Instance.BindAudio(holder, _data.Audio, _data.IsLoop);
    }

    private void InitEffectObject(SceneObject effect)
    {
        // Sound and timer belong to a holder, since the effect itself will be reused.
        var holder = new SceneObject("AnimationEffect");
        effect.Transform.SetParent(holder.Transform);
        (effect.Transform.LocalPosition, effect.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        if (_data.FollowTarget || NamesNode)
            effect.Transform.LocalScale = Vector3.One;
        BindAudio(holder);
        if (Place(holder.Transform) is { } failure)
        {
            EffectEmitter.DestroyHolder(holder);
            OnObjectDestroy(null);

            // The target may have left while the effect was loading.
            if (_target is null || _target.IsAlive())
                GameDebug.LogError(failure);
            return;
        }

        var delay = holder.AddComponent<EffectLifetime>();
        delay.DelayTime = _data.EndTime;
        delay.AddEndCallBack(new DelayTimeComponent.EndCallBackInfo(OnObjectDestroy, null));
        delay.Start();
        effect.GetOrAddComponent<ParticleControl>().Scale = _data.AutoScale ? 2 * _targetRadius : 1;
    }

    /// <returns>The reason why the effect could not be placed, or null.</returns>
    private string? Place(Transform effect)
    {
        if (!_target.IsAlive())
            return "[InitEffectObject]m_BindTarget is null";

        var target = _target.Transform;
        var node = NamesNode ? ModelHelper.FindChildInHierarchy(target, _data.BindNode) : target;
        if (_data.FollowTarget)
            effect.SetParent(node ??= target);
        if (node is null)
            return $"[InitEffectObject]m_BindTarget's bind node {_data.BindNode} is null";

        effect.SetPose(node.Position, node.Rotation);
        return null;
    }

    private void OnObjectDestroy(object? args)
    {
        HasEnded = true;
        _ended?.Invoke(UID);
    }
}
