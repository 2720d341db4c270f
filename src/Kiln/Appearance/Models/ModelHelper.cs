using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Reads the model table, and changes whole models.</summary>
[ScriptVisible]
public static class ModelHelper
{
    /// <summary>Render queue that draws figures in windows over everything else.</summary>
    private const int PreviewQueue = 4000;

    /// <summary>Capsule radius to which a player's figure is scaled; for all others it is 1.</summary>
    private const float PreviewPlayerRadius = 0.375f;

    /// <summary>Nearly half a turn: 179.36 degrees.</summary>
    private static readonly Quaternion _previewTurn = Quaternion.Normalize(new Quaternion(0, 180, 0, 1));

    private static readonly Vector3 _playerCamera = new(0, 1.5f, -4.5f);
    private static readonly Vector3 _otherCamera = new(0, 1.09f, -4.37f);

    public static ModelInfo? GetModel(uint id) => DBManager.Instance.GetDB<DBModel>()?.GetModel(id);

    /// <param name="is_ui_model">Selects the more detailed variant, if there is one and the graphics level is not the lowest.</param>
    public static string GetModelTemplate(uint id, bool is_ui_model)
    {
        if (GetModel(id) is not { } row)
            return "";
        return is_ui_model && QualitySetting.GraphicLevel != QualitySetting.Low && row.UIModel.Length > 0 ? row.UIModel : row.Model;
    }

    public static string GetModelIcon(uint id) => GetModel(id)?.Icon ?? "";

    public static float GetModelScale(uint id) => GetModel(id)?.Scale ?? 1;

    public static Vector3 GetModelCamOffsetInDialogWnd(uint id) => GetModel(id)?.CamOffsetInDialogWnd ?? Vector3.Zero;

    public static Vector3 GetModelCamRotateInDialogWnd(uint id) => GetModel(id)?.CamRotateInDialogWnd ?? Vector3.Zero;

    /// <summary>Searches depth-first: a node deep below an earlier child wins over a later child.</summary>
    public static Transform? FindChildInHierarchy(Transform? parent, string name) => CommonTool.FindChildInHierarchy(parent, name);

    public static T? FindChildComponentInHierarchy<T>(Transform? parent, string name) where T : class =>
        FindChildInHierarchy(parent, name)?.GetComponent<T>();

    /// <summary>Moves all children to the target; each keeps its local pose.</summary>
    public static void TransferChildrenNode(Transform target, Transform source)
    {
        for (var left = source.ChildCount; left > 0; left--)
            source.GetChild(0).SetParent(target);
    }

    /// <summary>Gives the target the source's pose, mesh, materials and children instead of its own.</summary>
    public static void TransferMesh(Transform? targetTrans, Transform? sourceTrans)
    {
        if (!targetTrans.IsAlive() || !sourceTrans.IsAlive())
            return;
        targetTrans.LocalPosition = sourceTrans.LocalPosition;
        targetTrans.LocalRotation = sourceTrans.LocalRotation;
        targetTrans.LocalScale = sourceTrans.LocalScale;

        var target = targetTrans.SceneObject;
        switch (sourceTrans.GetComponent<Renderer>())
        {
            case MeshRenderer plain:
                target.GetOrAddComponent<MeshHolder>().Mesh = plain.GetComponent<MeshHolder>()?.Mesh;
                target.GetOrAddComponent<MeshRenderer>().SharedMaterials = plain.SharedMaterials;
                break;
            case SkinnedRenderer skinned:
                TransferSkin(target.GetOrAddComponent<SkinnedRenderer>(), skinned);
                break;
        }
        ClearChildren(targetTrans);
        TransferChildrenNode(targetTrans, sourceTrans);
    }

    public static void ClearMeshNode(Transform? node)
    {
        if (!node.IsAlive())
            return;
        ClearChildren(node);
        EngineObject.DestroyNow(node.GetComponent<Renderer>());
        EngineObject.DestroyNow(node.GetComponent<MeshHolder>());
    }

    public static void ClearChildren(SceneObject? node) => ClearChildren(node?.Transform);

    /// <summary>Removes the children at once, and destroys them at the end of the frame.</summary>
    public static void ClearChildren(Transform? node)
    {
        if (!node.IsAlive())
            return;
        for (var left = node.ChildCount; left > 0; left--)
            CommonTool.DestroyObjectImmediate(node.GetChild(0).SceneObject);
    }

    public static void SetMeshNodeToGray(Transform? node) => SetShader(node, "Custom/GrayTexture", includeInactive: false);

    public static void SetMeshNodeToCommonColor(Transform? node) => SetShader(node, "Simple/SHLight", includeInactive: true);

    /// <summary>Moves the model object and its look from one actor to another.</summary>
    public static void ChangePlayerModelOwner(Actor? srcActor, Actor? tarActor)
    {
        if (srcActor?.mAvatarCtrl is { } giver && tarActor?.mAvatarCtrl is { } taker)
            giver.HandModelTo(taker);
    }

    /// <summary>Turns an actor towards the viewer, and scales it to a preview by the width of its capsule.</summary>
    /// <param name="modelOffset">Moves the camera, except for players.</param>
    public static void SetActorScale(Actor? actor, float modelScale, Vector2 modelOffset, bool isPlayer, UIPreviewTexture previewTexture)
    {
        if (actor is not { MoveImplement: { } mover, Trans: { } node })
            return;
        node.Rotation = _previewTurn;
        actor.Play("idle", 0);
        node.SceneObject.AddComponent<ActorRenderqueueComponent>().ExplicitRenderQueue = PreviewQueue;
        node.SceneObject.SetLayerOfTree(Layers.UI);

        node.LocalScale *= modelScale;
        if (mover.CharacterRadius <= 0)
            return;
        node.LocalScale *= (isPlayer ? PreviewPlayerRadius : 1) / mover.CharacterRadius;
        previewTexture.CameraPosOffset = isPlayer ? _playerCamera : _otherCamera + new Vector3(modelOffset, 0);
    }

    /// <summary>Matches bones by name with the target's own; a target without bones searches its whole tree.</summary>
    private static void TransferSkin(SkinnedRenderer target, SkinnedRenderer source)
    {
        var own = target.Bones;
        Transform? Namesake(Transform? bone) =>
            !bone.IsAlive() ? null
            : own.Length == 0 ? FindChildInHierarchy(target.Transform.Root, bone.Name)
            : Array.Find(own, other => other.IsAlive() && other.Name == bone.Name);

        target.SharedMesh = source.SharedMesh;
        target.Bones = [.. source.Bones.Select(Namesake).Where(bone => bone is not null)];
        target.SharedMaterials = source.SharedMaterials;
    }

    private static void SetShader(Transform? node, string shader, bool includeInactive)
    {
        if (!node.IsAlive())
            return;
        foreach (var renderer in node.GetComponentsInChildren<SkinnedRenderer>(includeInactive))
            renderer.Material?.Shader = Shader.Find(shader);
    }
}
