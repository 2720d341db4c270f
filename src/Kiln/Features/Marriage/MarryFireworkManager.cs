/*
 * Ignite looks up the firework, ends the running one, resets the shared _emission under a new id,
 * and starts two coroutines that load the effect and the sound independently. When its load ends,
 * each coroutine checks its id against _emission, then either hands the result over or gives it
 * back. Update ages the firework and releases both once its time is over, so it has to be called
 * regularly; a scene switch releases them at once.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Plays wedding fireworks, one at a time: an effect in front of the camera, and a sound.</summary>
[ScriptVisible]
public partial class MarryFireworkManager : Singleton<MarryFireworkManager>
{
    /// <summary>Reused for each firework; its id shows whether a finished load is still wanted.</summary>
    private EmitInfo? _emission;

    private uint _lastEmitId;

    public MarryFireworkManager() => ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_START_SWITCHSCENE, OnStartSwitchScene);

    private bool IsRunning => _emission is { IsFinish: false };

    /// <summary>The player's own firework ends a running one; other players' fireworks are skipped while one is running.</summary>
    /// <param name="uuid">The player who sets it off.</param>
    /// <param name="gid">Goods id of the firework.</param>
    public void Ignite(uint uuid, uint gid)
    {
        // Checked before anything is stopped, so an unknown id leaves a running firework alone.
        if (DBMarryFirework.Instance.GetInfo(gid) is not { } firework)
        {
            GameDebug.LogError("[Ignite]get firework info failed, id:" + gid);
            return;
        }

        if (IsRunning && !ActorHelper.IsLocalPlayer(uuid))
            return;

        // Must come before Reset, which clears the time and the finished flag but does not release
        // the old effect and sound.
        StopRunning();
        // If firework 1 is still loading when 2 starts, EmitID becomes 2, IsPlaying(1) turns
        // false, and the late load is given back.
        var id = ++_lastEmitId;
        _emission ??= new EmitInfo();
        _emission.Reset(id, firework.Time, firework.AssetPath);
        MainGame.HeartBehavior?.StartRoutine(PlayEffect(firework.AssetPath, _emission, id));
        MainGame.HeartBehavior?.StartRoutine(PlayAudio("Assets/Res/" + firework.AudioPath, _emission, id));
    }

    public void Update() => _emission?.Update();

    public void OnStartSwitchScene(CEventBaseArgs? args) => StopRunning();

    private void StopRunning()
    {
        if (IsRunning)
            _emission!.Stop();
    }

    private static IEnumerator PlayEffect(string path, EmitInfo emission, uint id)
    {
        var loaded = new ObjectWrapper();
        yield return MainGame.HeartBehavior!.StartRoutine(ObjCachePoolMgr.Instance!.LoadTemplate(path, ObjCachePoolType.SFX, path, loaded));
        if (loaded.obj is not SceneObject effect)
            yield break;

        GameDebug.Log($"emit:{emission.EmitID},{id}");
        if (!emission.IsPlaying(id))
        {
            ObjCachePoolMgr.Instance?.RecycleTemplate(effect, ObjCachePoolType.SFX, path);
            yield break;
        }

        // Handed over before the camera check, so that Stop can recycle the effect when there is
        // no camera.
        emission.SetObject(effect);
        if (Game.Instance.MainCamera is not { } camera)
        {
            emission.Stop();
            yield break;
        }

        var place = effect.Transform;
        place.SetParent(camera.Transform);
        (place.LocalPosition, place.LocalScale, place.LocalRotation) = (Vector3.Zero, Vector3.One, Quaternion.Identity);
    }

    private static IEnumerator PlayAudio(string path, EmitInfo emission, uint id)
    {
        var handle = new AssetResource();
        yield return ResourceLoader.Instance!.load_asset(path, typeof(EngineObject), handle);
        if (handle.asset is null)
        {
            GameDebug.LogError($"the res {path} does not exist");
        }
        else if (!emission.IsPlaying(id))
        {
            handle.destroy();
        }
        else
        {
            // Kept even if the asset is no Sound, so that Stop destroys the handle.
            emission.SetAuido(handle);
            if (handle.asset is Sound sound)
                AudioManager.Instance.PlayAudio(sound, false, null);
        }
    }
}
