/*
 * Moves, turns, hides and re-dresses the local player, and puts an animated model into a
 * cut-scene. The player is looked up at each call, and without one the position, rotation and
 * visibility requests do nothing. For the model, Lua supplies an actor id, the actor table turns
 * it into a template path, and Present dresses the loaded object for display.
 */
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Carries out what the clips of a cut-scene request from the game.</summary>
public class TimelinePlayableEmployee : ITimelinePlayableEmployee
{
    private const string C_UIPREVIEW_LAYER_NAME = "UIPreview";

    private static Actor? Player => Game.Instance.GetLocalPlayer();

    public void SetLocalPlayerPosition(Vector3 pos)
    {
        if (Player is not { } player)
            return;
        // Movement ends before the jump, so that a walk in progress does not go on from the new
        // place.
        player.Stop();
        player.MoveCtrl?.TryWalkAlongStop();
        player.MoveCtrl?.SendFly(pos);
        player.SetPosition(pos);
    }

    /// <summary>
    /// Only the direction that the rotation gives to the Z axis counts: 90° about Y turns (0, 0, 1)
    /// into (1, 0, 0), while a roll about Z is lost.
    /// </summary>
    public void SetLocalPlayerRotation(Quaternion rotation) => Player?.TurnDir(Vector3.Transform(Vector3.UnitZ, rotation));

    public void SetLocalPlayerVisible(bool visible) => Player?.mVisibleCtrl?.SetActorVisible(visible, false, false, VisiblePriority.NORMAL);

    public void ChangeTransferAvatar(SceneObject? actorModel) =>
        ResourceLoader.Instance?.StartRoutine(AvatarUtils.ChangeModel(actorModel, TransferHelper.GetTransferAvatarProperty(), true, false));

    public void MolingCommonModelShow(SceneObject? modelParent, string animName)
    {
        if (!modelParent.IsAlive() || LuaScriptMgr.Instance.Lua is null)
            return;
        var actorId = LuaScriptMgr.Instance.Ask<uint>("GetCurTimelineMercenaryActorId");
        if (actorId == 0)
        {
            GameDebug.LogError("mercenary timeline Error :is not have mercenary actorId!");
            return;
        }

        if (DBManager.Instance.GetDB<DBActor>() is not { } actors)
            return;
        if (actors.GetData(actorId) is not { } row)
        {
            GameDebug.LogError("mercenary timeline Error :No actor data !  id :" + actorId);
            return;
        }

        // The parent can be destroyed while the template loads; the model then has no place to go
        // and is destroyed here.
        ResourceLoader.Instance?.LoadTemplateAsync($"Assets/Res/{ModelHelper.GetModelTemplate(row.model_id, false)}.template", model =>
        {
            if (model is not null && modelParent.IsAlive())
                Present(model, modelParent, animName);
            else
                EngineObject.DestroyNow(model);
        });
    }

    private static void Present(SceneObject model, SceneObject parent, string state)
    {
        model.StandBelow(parent.Transform);
        model.GetComponent<Animator>()?.Culling = AnimatorCulling.Always;
        // Inactive parts are included, so that one switched on later is on the preview layer too.
        foreach (var renderer in model.GetComponentsInChildren<Renderer>(includeInactive: true))
            renderer.SceneObject.Layer = Layers.IndexOf(C_UIPREVIEW_LAYER_NAME);
        if (model.GetComponent<AnimationController>() is not { } animations)
            return;

        animations.mSkillEffectPlayer?.mLayer = C_UIPREVIEW_LAYER_NAME;
        animations.CrossfadeAnimation(state, 0, true);
        // The requested state gives way to "idle" when it ends.
        animations.mPlayEndAction = () => animations.CrossfadeAnimation("idle", 0, true);
    }
}
