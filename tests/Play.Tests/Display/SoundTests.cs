/*
 * Enters a simulated world in each test, sets off music or effects through AudioManager or an
 * AudioSource, and judges the result by numbers. Where the mix matters, game.Listen records some
 * seconds of it, and Peak, Level, Likeness or LargestJump reduce the samples to one figure; other
 * tests read volumes and flags. Tests that measure effects begin with EnterInSilence, so that the
 * village's music does not count. Samples of the two channels alternate, so an index is twice the
 * frame number.
 */
using Hearth;
using Kiln.Harness;
using Kiln.Play.Tests.Actors;
using Kiln.Play.Tests.Fight;
using zr;

namespace Kiln.Play.Tests.Display;

/// <summary>What a player hears, measured in the mix.</summary>
public sealed class SoundTests
{
    private const string Folder = "Assets/Res/Sound/";
    private const string Blow = Folder + "sfx/hammer1.ogg";

    /// <summary>
    /// Another map with the same music as the one where the player starts.
    /// </summary>
    private const uint Lake = 1002;

    /// <summary>Peaks between these are clearly audible and leave room for more.</summary>
    private const float Audible = 0.1f, Loud = 0.91f;

    private static AudioManager Audio => AudioManager.Instance;

    [Fact]
    public void The_music_of_the_village_loops_without_a_click()
    {
        using var game = WorldGame.Enter();
        var music = MainGame.CoreObject!.GetComponent<AudioSource>()!;
        music.Stop();
        music.Play();

        // Two seconds more than the clip, so the recording contains the moment it begins again.
        var heard = game.Listen(music.Clip!.Length + 2, "village");

        Assert.InRange(Peak(heard), Audible, Loud);
        // Index of the first sample after the loop. A clip of 10 s at 48,000 frames per second
        // would give 2 * 480,000 = 960,000.
        var seam = 2 * (int)(music.Clip.Length * WorldGame.SampleRate);
        // Looks at ten frames on either side of the seam. They may not jump further than the music
        // itself does before, and the lower bound makes a seam of pure silence fail.
        Assert.InRange(LargestJump(heard.AsSpan(seam - 20, 40)), float.Epsilon, LargestJump(heard.AsSpan(0, seam - 20)));
    }

    [Fact]
    public void Maps_that_share_their_music_let_it_play_on()
    {
        using var game = WorldGame.Enter();
        var (music, clock) = (MainGame.CoreObject!.GetComponent<AudioSource>()!, Application.Clock);
        music.Stop();
        music.Play();
        var begin = clock.FrameCount;
        game.GoTo(Lake);
        // The length of the journey in frames, needed to reach the same place in the clip again
        // below.
        var frames = clock.FrameCount - begin;
        var heard = game.Listen(1);

        // Plays the clip from its start for as long as the journey took, this time without
        // changing maps. If the journey had restarted the music, the two recordings would come
        // from different places and be unlike.
        music.Stop();
        music.Play();
        game.Step(frames * WorldGame.Frame);
        Assert.InRange(Likeness(heard, game.Listen(1)), 0.9f, 1.01f);
    }

    [Fact]
    public void Muted_music_is_not_heard_on_the_way_to_another_map()
    {
        using var game = EnterInSilence();
        GlobalSettings.Instance.MusicMute = GlobalSettings.Instance.SFXMute = true;
        game.OnServer((master, player) => master.Put(player, Lake, 0));
        // The condition itself records a second whenever it is asked, so the whole journey is
        // listened to and a single sample other than zero fails the test.
        game.StepUntil(() =>
        {
            Assert.Equal(0, Peak(game.Listen(1)));
            return game.IsInPlay && SceneHelp.Instance.CurSceneID == Lake;
        }, "arrives");
    }

    [Fact]
    public void A_fight_fades_its_music_in_and_out_and_never_clips()
    {
        using var arena = new Arena(Arena.Warden);
        var game = arena.Game;
        var (map, fight) = (Track(BackGroundType.Main), Track(BackGroundType.Fight));
        // This fight is over before its music has loaded.
        Audio.TransferMusic("fight");
        Audio.TransferOut();
        game.Step(3);
        // After three seconds the fight's music has had time to load, and it must not push the
        // map's music aside any more.
        Assert.Equal(1, map.GetMusicVolume());

        // With so much health the opponents outlast the fade and the ten recorded seconds.
        for (var i = 0; i < 6; i++)
            arena.Spawn(Arena.Clodling, game.Free(2, i), health: 100_000);

        arena.Hold(1);
        game.StepUntil(() => map.GetMusicVolume() < 1, "hears the fight's music");
        // One second after the map's music begins to sink, both tracks stand near one half, so the
        // fade is even and takes about two seconds.
        game.Step(1);
        Assert.Equal(0.5f, fight.GetMusicVolume(), 0.05f);
        Assert.Equal(0.5f, map.GetMusicVolume(), 0.05f);
        Assert.InRange(Peak(game.Listen(10, "fight")), Audible, Loud);
        Assert.Equal((0, 1), (map.GetMusicVolume(), fight.GetMusicVolume()));

        game.LetGo();
        game.OnServer((_, player) => Sample.Server.GameMaster.Empty(player.Map!));
        game.StepUntil(() => map.GetMusicVolume() == 1 && fight.GetMusicVolume() == 0, "hears the map's music again");

        static BackGroundAudio.IBackGroundAudio Track(BackGroundType type) => Audio.GetBackGroundAudio()!.GetBackGroundAudio(type)!;
    }

    [Fact]
    public void The_slider_of_the_music_also_counts_while_a_fight_begins_or_ends()
    {
        using var game = WorldGame.Enter();
        var map = MainGame.CoreObject!.GetComponent<AudioSource>()!;
        var fight = map.Transform.Find("FightSource")!.GetComponent<AudioSource>()!;
        // Volumes before the fade and one second into it: raised from almost nothing, silenced,
        // and silent throughout.
        foreach (var (before, meanwhile) in new[] { (0.01f, 1f), (1, 0), (0, 0) })
        {
            // The order counts: the second round ends the fight that the first one began.
            foreach (var begins in new[] { true, false })
            {
                Slide(before);
                if (begins)
                    Audio.TransferMusic("fight");
                else
                    Audio.TransferOut();
                game.Step(1);
                Slide(meanwhile);
                game.Step(3);
                // Four seconds after the change the fade is over. For (0.01, 1) and a beginning
                // fight, the map is at 0 and the fight at 1, the volume set on the way.
                Assert.Equal(begins ? (0, meanwhile) : (meanwhile, 0), (Heard(map), Heard(fight)));
                // Moving the slider afterwards may reach just the track that now plays, even if
                // the volume was 0 during the fade.
                Slide(0.7f);
                Assert.Equal(begins ? (0, 0.7f) : (0.7f, 0), (Heard(map), Heard(fight)));
            }
        }

        static float Heard(AudioSource track) => track.Mute ? 0 : track.Volume;

        static void Slide(float volume)
        {
            // Sets the stored volume and tells the running audio, so both hold the same value.
            GlobalSettings.Instance.MusicVolume = volume;
            Audio.SetMusicVolume(volume);
        }
    }

    [Fact]
    public void Fifty_blows_at_once_are_not_fifty_times_as_loud()
    {
        using var game = EnterInSilence();
        var one = Strike(1, SoundType.LocalPlayer);
        var own = Strike(50, SoundType.LocalPlayer);
        var ofBeasts = Strike(50, SoundType.Monster);

        Assert.InRange(Peak(one), Audible, Loud);
        Assert.InRange(Peak(own), Peak(one), Loud);
        // Fifty equal blows simply added up would give a ratio of 50.
        Assert.InRange(Level(own) / Level(one), 1, 8);
        Assert.InRange(Level(ofBeasts) / Level(one), 0.5f, 1);

        float[] Strike(int times, SoundType type)
        {
            // No time passes between these calls, so the blows fall together.
            for (var i = 0; i < times; i++)
                Audio.PlayBattleSFX(Blow, type);
            return game.Listen(3, $"{times} blows of {type}");
        }
    }

    [Fact]
    public void Spoken_lines_wait_for_their_turn_and_a_missing_sound_is_only_logged()
    {
        using var game = EnterInSilence();
        game.ExpectErrors("nobody.ogg");
        Audio.PlayBattleSFX(Blow, SoundType.Voice);
        var one = game.Listen(3);

        // The missing sound is first in the queue, so the two blows are heard only if it does not
        // block them.
        var missing = Audio.PlayBattleSFX(Folder + "voice/nobody.ogg", SoundType.Voice);
        for (var i = 0; i < 2; i++)
            Audio.PlayBattleSFX(Blow, SoundType.Voice);
        var two = game.Listen(3);

        // Equal peaks show that the blows did not overlap.
        Assert.Equal(Peak(one), Peak(two), 0.01f);
        // Two blows in the same three seconds carry twice the energy of one, and the level is the
        // root of the mean energy: about 1.41. Played on top of each other they would give 2.
        Assert.Equal(MathF.Sqrt(2), Level(two) / Level(one), 0.05f);
        Assert.False(Audio.CheckSFXValid(missing));
        Assert.Contains(game.Errors, error => error.Contains("voice/nobody.ogg does not exist"));
    }

    /// <summary>Companions speak only while no other sound plays.</summary>
    [Fact]
    public void It_is_quiet_once_a_loop_is_stopped_and_other_sounds_have_ended()
    {
        using var game = EnterInSilence();
        var loop = Audio.PlayAudio_dynamic_out(Blow, true, 1);
        game.Step(5);
        Assert.True(Audio.IsPlayingAudio);
        Audio.StopAudio_dynamic(loop);
        // No step in between: stopping the loop has to clear the flag at once.
        Assert.False(Audio.IsPlayingAudio);

        // A script may announce its sound itself.
        Audio.IsPlayingAudio = true;
        Audio.PlayAudio_dynamic_out(Blow, false, 1);
        game.Step(5);
        Assert.False(Audio.IsPlayingAudio);
    }

    private static WorldGame EnterInSilence()
    {
        var game = WorldGame.Enter();
        Audio.KillMusic();
        // Gives the music time to die away before anything is measured.
        game.Step(3);
        return game;
    }

    private static float Peak(float[] sound) => sound.Max(Math.Abs);

    /// <summary>
    /// Root of the mean square, which grows with loudness and with how long a sound lasts within
    /// the recording.
    /// </summary>
    private static float Level(float[] sound) => MathF.Sqrt(sound.Average(sample => sample * sample));

    /// <summary>1 if both sounds are the same, at any volume.</summary>
    private static float Likeness(float[] one, float[] other) =>
        one.Zip(other, (a, b) => a * b).Average() / (Level(one) * Level(other));

    /// <summary>Largest difference between neighbouring samples of a channel.</summary>
    private static float LargestJump(ReadOnlySpan<float> stereo)
    {
        var largest = 0f;
        // Compares with the value two places back, which belongs to the same channel. For 0.1,
        // 0.5, 0.2, 0.4 the result is 0.1, not the 0.4 between left and right.
        for (var i = 2; i < stereo.Length; i++)
            largest = Math.Max(largest, Math.Abs(stereo[i] - stereo[i - 2]));
        return largest;
    }
}
