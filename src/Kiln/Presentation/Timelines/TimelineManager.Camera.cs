/*
 * Takes a camera over for a cut-scene and gives it back afterwards. SetVirtualCamBrainOnPlay and
 * TakeCamera save the brain's settings, the view and the clear mode in fields, and GiveBackCamera
 * restores them with the help of SetVirtualCamBrainOnStop. The fields have room for one cut-scene,
 * so a camera must be given back before the next is taken.
 */
using System.Numerics;
using Hearth;

namespace zr;

public partial class TimelineManager
{
    private static readonly int _actorLayers =
        Layers.MaskOf(Layers.Monster, Layers.Npc, Layers.Pet, Layers.Ground, Layers.InterObject, Layers.ZhanHun);
    private static readonly int _playerLayers = Layers.MaskOf(Layers.Player, Layers.ShadowCaster);

    private CameraBrain? _brain;
    private (bool Enabled, float BlendTime) _brainBefore;
    private (Vector3 Position, Quaternion Rotation, float FieldOfView) _viewBefore;

    /// <summary>How the camera was cleared before the cut-scene; null if the cut-scene has not changed that.</summary>
    private CameraClear? _clearBefore;

    private static Camera? CameraOf(TimelineInfo info)
    {
        var camera = info.IsInUIScene ? UISceneManager.Instance.GetUISceneCamera(info.UISceneName) : Game.Instance.MainCamera;
        return camera.IsAlive() ? camera : null;
    }

    /// <summary>Switches the main camera's layers; the actors themselves continue unchanged.</summary>
    private static void SetAllActorsVisible(bool bVisible, bool showLocalPlayer)
    {
        // Hiding and showing must get the same showLocalPlayer: after hiding with false, showing
        // with true would leave the player layers switched off.
        var layers = showLocalPlayer ? _actorLayers : _actorLayers | _playerLayers;
        if (Game.Instance.MainCamera is { } camera)
            camera.CullingMask = bVisible ? camera.CullingMask | layers : camera.CullingMask & ~layers;
    }

    private void SetVirtualCamBrainOnPlay(Camera timelineCam)
    {
        _brain = timelineCam.GetComponent<CameraBrain>();
        // Saved before a missing brain is added, so a camera that had none is recorded as (false,
        // 0) and its new brain ends up disabled.
        _brainBefore = (_brain?.Enabled ?? false, _brain?.BlendTime ?? 0);
        _brain ??= timelineCam.SceneObject.AddComponent<CameraBrain>();
        UpdateVirtualCamBrainSetting();
    }

    /// <summary>A cut-scene uses cuts, whatever the map's areas set meanwhile.</summary>
    private void UpdateVirtualCamBrainSetting()
    {
        if (_brain.IsAlive())
            (_brain.Enabled, _brain.BlendTime) = (true, 0);
    }

    private void TakeCamera(TimelineInfo info, Camera camera)
    {
        Game.Instance.CameraControl?.Target = null;
        _viewBefore = (camera.Transform.Position, camera.Transform.Rotation, camera.FieldOfView);
        // Stays null if the camera already clears depth only, and GiveBackCamera then leaves the
        // mode alone.
        _clearBefore = info.CameraDepthClear && camera.Clear != CameraClear.DepthOnly ? camera.Clear : null;
        if (_clearBefore is not null)
            camera.Clear = CameraClear.DepthOnly;
    }

    private void GiveBackCamera(TimelineInfo info)
    {
        var player = LocalPlayer;
        if (player is not null && Game.Instance.CameraControl is { } rig)
            (rig.Target, rig.NeedFollowInterpolation) = (player.Trans, info.NeedCameraFollowInterpolationWhenFinished);
        else if (player is not null)
            GameDebug.LogError("Stop timeline error, CameraControl is null!!!");

        var camera = CameraOf(info);
        SetVirtualCamBrainOnStop(camera);
        if (camera is null)
            return;
        camera.Clear = _clearBefore ?? camera.Clear;

        // The rig starts from the cut-scene's last view only if it glides back to the player.
        if (player is null || info.IsInUIScene || !info.NeedCameraFollowInterpolationWhenFinished)
            camera.Transform.Position = _viewBefore.Position;
    }

    private void SetVirtualCamBrainOnStop(Camera? timelineCam)
    {
        // Dropped even if the camera is gone, so that UpdateVirtualCamBrainSetting stops forcing
        // cuts.
        _brain = null;
        if (timelineCam is null)
        {
            GameDebug.LogError("Stop timeline error, can not get main camera!!!");
            return;
        }

        // Rotation and field of view return whenever there is a camera; the position is left to
        // GiveBackCamera, which may keep the cut-scene's.
        if (timelineCam.GetComponent<CameraBrain>() is { } brain)
            (brain.Enabled, brain.BlendTime) = _brainBefore;
        (timelineCam.Transform.Rotation, timelineCam.FieldOfView) = (_viewBefore.Rotation, _viewBefore.FieldOfView);
    }
}
