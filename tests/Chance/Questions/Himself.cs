/*
 * Compares the hero on the client with the server's brief of him, and then the music with the
 * player's settings. Check repeats Compare until it finds no difference, the hero is out of play
 * or Patience runs out, so a change that is still loading is no fault. Compare returns the first
 * difference as text, or null.
 */
using System.Numerics;
using Hearth;
using Kiln.Harness;
using Kiln.Sample.Server;
using zr;

namespace Kiln.Chance.Questions;

/// <summary>Whether the hero looks as the server has him, with his companion beside him, and the map's music plays.</summary>
internal static class Himself
{
    private const float Patience = 6, Leash = 15;

    public static void Check(WorldGame game)
    {
        string? difference = null;
        game.StepFor(Patience, () => !game.IsInPlay || (difference = game.Lockstep.Ask(() => Compare(game))) is null);
        // The part before the first colon becomes the kind of fault, so each text from Compare
        // needs a short, fixed beginning.
        if (game.IsInPlay && difference is not null)
            throw new Fault(difference.Split(':')[0], $"{difference}, {Glance.At(game)}");
    }

    private static string? Compare(WorldGame game)
    {
        var hero = (LocalPlayer)game.Player;
        var (brief, mount, companion) = (game.ServerPlayer.CurrentBrief(), hero.mRideCtrl!, hero.GetPet());
        var skin = mount.IsRiding() ? mount.MountSkinItem?.ActorId : null;
        // On foot both sides must be null. With ride 1 and ride_skin 4, the mount's ActorId must
        // be 3104.
        if (skin != (brief.ride == 1 ? 3100 + brief.ride_skin : null))
            return $"his mount: {skin}, not {brief.ride} {brief.ride_skin}";
        // He must lack a companion exactly when pet_skin is 0.
        if (companion is null != (brief.war!.pet_skin == 0))
            return $"his companion: {companion?.ActorId}, not {brief.war.pet_skin}";
        if (companion is not null && Vector3.Distance(companion.Position, hero.Position) > Leash)
            return $"his companion is elsewhere: {companion.Position}";
        if (!hero.IsShapeShift && !Companions.IsDressed(hero, brief))
            return "his clothes: others";
        return CompareMusic();
    }

    /// <summary>Instances have music of their own for some moments.</summary>
    private static string? CompareMusic()
    {
        if (SceneHelp.Instance.IsInInstance || GlobalSettings.Instance.MusicMute || MainGame.CoreObject?.GetComponent<AudioSource>() is not { } music)
            return null;
        var wanted = GlobalSettings.Instance.MusicVolume;
        // At a wanted volume of 0.5, 0.49 passes and 0.47 does not. A muted source passes only if
        // the wanted volume is 0.
        return music is { IsPlaying: true, Clip: not null } && Math.Abs(music.Volume - wanted) < 0.02f && (wanted == 0 || !music.Mute) ? null
            : $"music: {music.Clip?.Name} plays {music.IsPlaying} at {music.Volume}, not {wanted}, mute {music.Mute}";
    }
}
