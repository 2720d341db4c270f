using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Removes the models of a map's people while they are behind the camera or far from the player.</summary>
[ScriptVisible]
public class ActorModelCullManager : Singleton<ActorModelCullManager>
{
    private bool _isEnabled = true;
    private bool _isSwitchedOn;

    public float NpcMaxVisibleDistanceSquare { get; } = GameConstHelper.GetFloat("GAME_MWAR_NPC_MAX_VISIBLE_DISTANCE_SQUARE");

    public void Reset() => _isSwitchedOn = DBSystemToggle.IsOpen("ENABLE_NPC_MODEL_CULL");

    public void Enable(bool enable) => _isEnabled = enable;

    public void Update()
    {
        if (!_isEnabled || !_isSwitchedOn || Game.Instance.MainCamera is not { } camera)
            return;
        var player = Game.Instance.GetLocalPlayer()?.Trans?.Position ?? Vector3.Zero;
        foreach (var entry in NpcManager.Instance.AllNpc.Values)
        {
            if (entry.BindActor is NpcPlayer { Trans: { } place } npc)
                Cull(npc, place.Position, player, camera);
        }
    }

    public bool IsInCameraView(Vector3 worldPos, Camera camera) =>
        camera.WorldToViewport(worldPos) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 } && IsAhead(worldPos, camera);

    /// <param name="player">The player's position; zero while there is none.</param>
    private void Cull(NpcPlayer npc, Vector3 place, Vector3 player, Camera camera)
    {
        if (npc.ShouldNotBeCull)
        {
            Show(npc, true);
            npc.GetBehavior<ShadowBehavior>()?.HideFakeShadow = false;
            return;
        }

        // The picture may show a head before the feet, and a model takes time to load.
        var isAhead = IsAhead(place, camera);
        var isFar = player != Vector3.Zero && Vector3.DistanceSquared(place, player) >= NpcMaxVisibleDistanceSquare;
        Show(npc, isAhead && !isFar);
        npc.GetBehavior<NpcHeadBehavior>()?.EnableBehaviors(isAhead && !isFar);
        if (isAhead)
            npc.GetBehavior<ShadowBehavior>()?.HideFakeShadow = isFar;
    }

    /// <summary>Whether a place lies before the camera, in the picture or beside it.</summary>
    private static bool IsAhead(Vector3 place, Camera camera) => Vector3.Dot(place - camera.Transform.Position, camera.Transform.Forward) > 0;

    private static void Show(NpcPlayer npc, bool isShown)
    {
        if (isShown)
            npc.mAvatarCtrl?.ReloadModel();
        else
            npc.mAvatarCtrl?.UnloadModel();
        npc.ShowTextName(isShown);
    }
}
