/*
 * Runs each sound through a fixed course: PlayAudio_dynamic_out registers an item under a new id,
 * LoadDynamic fetches a carrier object and then the sound, and PlayDynamic starts it. Every exit
 * leads to StopAudio_dynamic, whether a caller asks, loading fails or a sound without loop ends.
 * Because a stop can arrive during either load, LoadDynamic checks the item again after each wait.
 */
using System.Collections;
using System.Numerics;
using Hearth;
using KilnEngine;

namespace zr;

/// <summary>Plays sounds on pooled sources of their own, until they end or are stopped.</summary>
public partial class AudioManager
{
    public const string UISoundTemplate = "Assets/Res/L_UI/Widget/Dynamic/SoundTemplate.template";
    private const ObjCachePoolType SourcePool = ObjCachePoolType.SMALL_TEMPLATE;

    /// <summary>A request for a sound on a source of its own.</summary>
    [ScriptVisible]
    public class DynamicAudioParam
    {
        public string res_path = "";
        public bool is_loop;

        /// <summary>Multiplied by the player's volume of effects.</summary>
        public float volume = 1;
    }

    /// <summary>A sound on a source of its own, from the request until it is stopped.</summary>
    public class DynamicAudioItem
    {
        public AudioSource? audioSource;
        public Sound? clip;
        public string res_path = "";
        public bool is_loop;
        public uint unique_id;
        public float volume = 1;
        public bool is_destroy;

        /// <summary>
        /// Set only once the sound is about to play. Until then LoadDynamic owns the handle and
        /// must release it itself.
        /// </summary>
        internal AssetResource? Asset { get; set; }
    }

    /// <summary>
    /// An entry also reserves its id, since GetNewSoundId skips keys found here.
    /// </summary>
    private readonly Dictionary<uint, DynamicAudioItem> _dynamicSounds = [];

    public uint PlayAudio_dynamic_out(string sound_path, bool is_loop, float volume) =>
        PlayAudio_dynamic_out(new DynamicAudioParam { res_path = sound_path, is_loop = is_loop, volume = volume });

    /// <returns>The sound's id; 0 without a path.</returns>
    public uint PlayAudio_dynamic_out(DynamicAudioParam? param)
    {
        if (string.IsNullOrEmpty(param?.res_path))
            return 0;
        var id = GetNewSoundId();
        // The values are copied, so the caller may change or reuse its request afterwards.
        var item = new DynamicAudioItem { unique_id = id, res_path = param.res_path, is_loop = param.is_loop, volume = param.volume };
        // Registered before loading starts, so that StopAudio_dynamic can already find a sound
        // that is not playing yet.
        _dynamicSounds[id] = item;
        Start(LoadDynamic(item));
        return id;
    }

    public void StopAudio_dynamic(uint unique_id)
    {
        // Removing the entry first makes a repeated stop harmless: an unknown id, 0 included, ends
        // here.
        if (!_dynamicSounds.Remove(unique_id, out var item))
            return;
        // A source that has died with its scene must be forgotten, too.
        if (item.audioSource is { } source)
            _loops.Remove(source);
        if (item.audioSource.IsAlive())
        {
            // The clip is detached before the carrier goes back to the pool and before the asset
            // is released, so the next user does not inherit it.
            item.audioSource.Stop();
            item.audioSource.Clip = null;
            ObjCachePoolMgr.Instance?.RecycleTemplate(item.audioSource.SceneObject, SourcePool, UISoundTemplate);
        }
        item.Asset?.destroy();
        (item.audioSource, item.clip, item.Asset, item.is_destroy) = (null, null, null, true);
    }

    private IEnumerator LoadDynamic(DynamicAudioItem item)
    {
        var carrier = new TemplateResource { obj_ = ObjCachePoolMgr.Instance?.LoadFromCache(SourcePool, UISoundTemplate) };
        if (carrier.obj_ is null)
            yield return ResourceLoader.Instance!.load_template(UISoundTemplate, carrier);
        // If the sound was stopped meanwhile, its entry is already gone and the call below does
        // nothing; if the carrier failed to load, that call removes the entry.
        if (!carrier.obj_.IsAlive() || item.is_destroy)
        {
            EngineObject.DestroyNow(carrier.obj_);
            StopAudio_dynamic(item.unique_id);
            yield break;
        }
        item.audioSource = PutAtCamera(carrier.obj_);

        var handle = new AssetResource();
        yield return Load(item.res_path, handle);
        // A stop during this second load has set audioSource to null, so the check for a live
        // source covers that case, too.
        if (SoundOf(handle, item.res_path) is { } clip && item.audioSource.IsAlive())
        {
            item.Asset = handle;
            PlayDynamic(item, item.audioSource, clip);
            yield break;
        }
        handle.destroy();
        StopAudio_dynamic(item.unique_id);
    }

    private static AudioSource PutAtCamera(SceneObject carrier)
    {
        var mark = carrier.GetOrAddComponent<PoolSceneObject>();
        (mark.poolType, mark.key) = (SourcePool, UISoundTemplate);
        var source = carrier.GetOrAddComponent<AudioSource>();
        carrier.SetActive(true);
        if ((Camera.Main ?? SceneObject.FindFirst<Camera>()) is not { } camera)
            return source;
        // Parent first: the local values that follow are relative to it and put the source exactly
        // at the camera.
        carrier.Transform.SetParent(camera.Transform);
        carrier.Transform.LocalScale = Vector3.One;
        carrier.Transform.LocalPosition = Vector3.Zero;
        carrier.Transform.LocalRotation = Quaternion.Identity;
        return source;
    }

    private void PlayDynamic(DynamicAudioItem item, AudioSource source, Sound clip)
    {
        item.clip = source.Clip = clip;
        source.Loop = item.is_loop;
        // Computed once, at the start: an option of 0.5 and an item volume of 0.8 give 0.4.
        source.Volume = Options.SFXVolume * item.volume;
        // A muted sound still runs, and so ends and is cleaned up on time.
        source.Mute = Options.SFXMute;
        source.Play();
        // A loop counts as playing through _loops until it is stopped; other sounds are stopped by
        // NoteSound's callback after the clip's length.
        if (item.is_loop)
            _loops.Add(source);
        else
            NoteSound(clip, () => StopAudio_dynamic(item.unique_id));
    }
}
