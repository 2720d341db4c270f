using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Creates the effects that buffs bind to an actor, and places them on its model.</summary>
[ScriptVisible]
public class BindEffectBehavior(Actor owner) : IActorBehavior(owner)
{
    /// <summary>Creates the record of an effect that is yet to be loaded.</summary>
    public BindEffectInfo InitBindEffectInfo(
        uint buffId, string effect, DBBuffSev.BindPos bindPos, bool followTarget, bool autoScale, int maxCount, bool isConnect, float scale,
        Actor? connectedActor, string bindBone)
    {
        var info = new BindEffectInfo
        {
            BuffID = buffId,
            mEffectResPath = effect,
            mEmitter = effect.Length == 0 ? null : EffectManager.Instance.GetEffectEmitter(effect, maxCount),
            BindPos = bindPos,
            mScale = autoScale && mOwner != null ? mOwner.Radius * 2 * scale : scale,
            MaxCount = maxCount,
            FollowTarget = followTarget,
            IsConnectEffect = isConnect,
            ConnectedActor = connectedActor,
            BindBone = bindBone,
        };
        info.mInitFunc = made => BindEffect(made, info);
        return info;
    }

    /// <summary>Attaches a loaded effect, or returns it if its buff or actor has gone.</summary>
    public void BindEffect(SceneObject? effect, BindEffectInfo? info)
    {
        if (effect == null)
            return;
        if (mOwner is not { IsDestroy: false, ActorTrans: { } figure } || info is not { IsDestroy: false })
        {
            EffectEmitter.Release(effect);
            return;
        }

        if (mOwner.mVisibleCtrl is { VisibleMode: not EVisibleMode.Visible })
        {
            foreach (var renderer in effect.GetComponentsInChildren<Renderer>(includeInactive: true))
                renderer.Enabled = false;
        }

        var bone = info.BindBone.Length == 0 ? null : CommonTool.FindChildInHierarchy(figure, info.BindBone);
        effect.Transform.SetParent(bone ?? figure.Find(AvatarCtrl.ROOT_NODE) ?? figure);
        effect.Transform.LocalRotation = Quaternion.Identity;
        // The effect hangs on the rider, who already sits on the mount; the owner's height would include both.
        effect.Transform.LocalPosition = bone == null ? info.PlaceOn(mOwner.mRideCtrl?.Rider ?? mOwner) : Vector3.Zero;
        if (!info.FollowTarget)
            effect.Transform.SetParent(null, keepWorldPose: true);

        info.mEffectObject = effect;
        effect.GetOrAddComponent<ParticleControl>().Scale = info.mScale;
        effect.SetLayerOfTree(mOwner.GetModelLayer());
    }
}
