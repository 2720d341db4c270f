using System.Numerics;
using Hearth;

namespace zr;

/// <summary>Removes the models of a map's people while they are off screen or far from the player.</summary>
[ScriptVisible]
public class ActorModelCullManager : Singleton<ActorModelCullManager>
{
    /// <summary>How far outside the picture people's feet may be before they lose their models, as a share of the picture's size.</summary>
    /// <remarks>Their heads may still be seen, and models take time to load.</remarks>
    private const float Border = 1;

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

    public bool IsInCameraView(Vector3 worldPos, Camera camera) => IsInView(worldPos, camera, 0);

    /// <summary>Whether a person who stands there is in the picture or may soon be.</summary>
    internal static bool IsNearView(Vector3 feet, Camera camera) => IsInView(feet, camera, Border);

    private static bool IsInView(Vector3 place, Camera camera, float border)
    {
        var point = camera.WorldToViewport(place);
        return Math.Min(point.X, point.Y) >= -border && Math.Max(point.X, point.Y) <= 1 + border
            && Vector3.Dot(place - camera.Transform.Position, camera.Transform.Forward) > 0;
    }

    /// <param name="player">The player's position; zero while there is none.</param>
    private void Cull(NpcPlayer npc, Vector3 place, Vector3 player, Camera camera)
    {
        if (npc.ShouldNotBeCull)
        {
            Show(npc, true);
            npc.GetBehavior<ShadowBehavior>()?.HideFakeShadow = false;
            return;
        }

        var isInView = IsNearView(place, camera);
        var isFar = player != Vector3.Zero && Vector3.DistanceSquared(place, player) >= NpcMaxVisibleDistanceSquare;
        Show(npc, isInView && !isFar);
        npc.GetBehavior<NpcHeadBehavior>()?.EnableBehaviors(isInView && !isFar);
        if (isInView)
            npc.GetBehavior<ShadowBehavior>()?.HideFakeShadow = isFar;
    }

    private static void Show(NpcPlayer npc, bool isShown)
    {
        if (isShown)
            npc.mAvatarCtrl?.ReloadModel();
        else
            npc.mAvatarCtrl?.UnloadModel();
        npc.ShowTextName(isShown);
    }
}
