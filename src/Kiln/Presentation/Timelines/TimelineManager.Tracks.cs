/*
 * Assigns the camera, the heroes and the partners to the tracks of a cut-scene before its director
 * is rebuilt and played. BindTracks goes through the tracks and uses each group's name to choose
 * between the camera helpers, CastHero and CastPartner. The two cast methods hide a model, show it
 * again if its name fits, and leave its look to Dress. Names are compared with regard to case.
 */
using Hearth;

namespace zr;

// The name of a track's group decides which of the game's objects the track uses.
public partial class TimelineManager
{
    private const string HeroPrefix = "Hero_";

    private static bool Begins(string text, string prefix) => text.StartsWith(prefix, StringComparison.Ordinal);

    /// <summary>Null if the object is missing, which is logged.</summary>
    private static SceneObject? BoundTo(TimelineDirector director, TimelineTrack track)
    {
        // Callers ask only after the group's name has matched, so unbound tracks of other groups
        // are not logged.
        var bound = director.GetBinding(track);
        if (bound is null)
            GameDebug.LogError($"Player timeline {director.Name} error!!! {track.Name} 's binding object is null!!!");
        return bound;
    }

    private static void BindCamera(TimelineDirector director, TimelineTrack track, Camera camera)
    {
        director.SetBinding(track, camera.SceneObject);
        if (track is AnimationTrack)
            camera.SceneObject.AnimateAlways();
    }

    private static void LiftVirtualCamera(SceneObject? bound)
    {
        // A static cut-scene keeps the component from an earlier showing, so it is added only if
        // absent.
        if (bound?.GetComponent<VirtualCamera>() is not null)
            bound.GetOrAddComponent<VirtualCamVCActivePriority>();
    }

    /// <summary>Heroes are named "Hero_{vocation}-{gender}".</summary>
    private static bool IsWantedHero(string name, TimelineInfo info)
    {
        var own = LocalPlayerManager.Instance.LocalActorAttribute;
        (uint, uint) wanted = info.Vocation == 0 || info.Gender == 0 ? (own.Vocation, own.Gender) : (info.Vocation, info.Gender);
        // "Hero_3-2" fits vocation 3 and gender 2, and so does "Hero_3-2-x", as further parts are
        // ignored. "Hero_3-2b" does not, because "2b" is no number.
        return Begins(name, HeroPrefix) && name[HeroPrefix.Length..].Split('-') is [var first, var second, ..]
            && uint.TryParse(first, out var vocation) && byte.TryParse(second, out var gender) && wanted == (vocation, gender);
    }

    private void BindTracks(TimelineInfo info, TimelineDirector director, Camera camera)
    {
        var player = LocalPlayer;
        // With neither a player nor a given look, the hero models stay as the template has them.
        var hasHero = player is not null || info.AvatarProperty is not null;
        var hasPair = info.ShowDoublePlayer && (player is not null || info is { AvatarProperty: not null, AvatarPropertyDouble: not null });
        foreach (var track in director.Tracks)
        {
            var group = track.Group ?? "";
            // Tested first, so a group such as "Camera1" gets the real camera; "CM_Camera1" or
            // "main_cam" is treated as a virtual one.
            if (Begins(group, "Camera"))
                BindCamera(director, track, camera);
            else if (Begins(group, "CM_Camera") || group.Contains("cam"))
                LiftVirtualCamera(BoundTo(director, track));

            if (hasHero && Begins(group, "Hero") && BoundTo(director, track) is { } hero)
                CastHero(hero, info, player);
            if (hasPair && Begins(group, "Play") && BoundTo(director, track) is { } partner)
                CastPartner(partner, info);
            // Read once at the start, so a change of these settings during the cut-scene is not
            // picked up here.
            if (track is AudioTrack audio)
                (audio.Mute, audio.Volume) = (GlobalSettings.Instance.SFXMute, GlobalSettings.Instance.SFXVolume);
        }
    }

    private void CastHero(SceneObject model, TimelineInfo info, Actor? player)
    {
        // Each hero model is hidden first, so only those whose name matches remain visible.
        model.SetActive(false);
        if (!IsWantedHero(model.Name, info))
            return;
        model.SetActive(true);
        // A look given with the cut-scene comes first, then the player's latest, then the one
        // remembered from the last scene.
        Dress(model, info.AvatarProperty ?? player?.mAvatarCtrl?.GetLatestAvatartProperty() ?? PlayerLastSceneAvatarProperty, info);
    }

    private void CastPartner(SceneObject model, TimelineInfo info)
    {
        model.SetActive(false);
        var isFirst = Begins(model.Name, "Play_1");
        if (!isFirst && !Begins(model.Name, "Play_2"))
            return;
        model.SetActive(true);
        // A null look leaves the model visible as the template has it, because Dress skips it.
        Dress(model, isFirst ? info.AvatarProperty : info.AvatarPropertyDouble, info);
    }

    private void Dress(SceneObject model, AvatarProperty? look, TimelineInfo info)
    {
        // Nothing waits for this routine, and it is not kept in _loads, so AbandonLoads does not
        // stop it.
        if (changeSkin && look is not null)
            Loader.StartRoutine(AvatarUtils.ChangeModel(model, look, true, info.IsHighAvatarRes));
    }
}
