/*
 * Checks how long a source plays and how loud it comes out of the mix. The constructor puts a
 * listener and a source on one object; App.Step then moves playback along, IsPlaying tells whether
 * it lasts, and Heard reads the mixed level. Tone makes sounds of one constant level, so expected
 * levels are plain sums and products. The test of the output builds its own application around
 * CountingOutput.
 */
namespace Hearth.Tests.Audio;

/// <summary>Audio sources, which play in real time, audible or not, and the mix of their sounds.</summary>
public sealed class AudioSourceTests : EngineTest
{
    /// <summary>
    /// Tones and mix share this rate, so a tone of 1 second is 1000 samples.
    /// </summary>
    private const int Rate = 1000;

    private readonly SceneObject _object;
    private readonly AudioSource _source;

    public AudioSourceTests()
    {
        _object = new SceneObject("Speaker");
        _object.AddComponent<AudioListener>();
        _source = _object.AddComponent<AudioSource>();
    }

    [Fact]
    public void A_clip_plays_to_its_end_by_real_time_even_muted()
    {
        // Game time stands still from here on, so only real time can bring the clip to its end.
        Application.Clock.Scale = 0;
        _source.Play();
        Assert.False(_source.IsPlaying);

        _source.Clip = Tone(1);
        _source.Mute = true;
        _source.Play();
        App.Step(0.9f);
        Assert.True(_source.IsPlaying);
        App.Step(0.2f);
        Assert.False(_source.IsPlaying);

        _source.Loop = true;
        _source.Play();
        App.Step(5);
        Assert.True(_source.IsPlaying);
        // At double pitch 0.6 seconds cover 1.2 seconds of sound, more than the whole clip, so it
        // ends wherever the loop stood.
        _source.Pitch = 2;
        _source.Loop = false;
        App.Step(0.6f);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Pause_holds_the_place_and_another_clip_stops_the_old_one()
    {
        _source.Clip = Tone(1);
        _source.Play();
        App.Step(0.5f);
        _source.Pause();
        App.Step(5);
        Assert.False(_source.IsPlaying);
        // Goes on from 0.5, and 0.4 more makes 0.9 of 1 second. Had the 5 paused seconds counted,
        // the clip would be over.
        _source.Play();
        App.Step(0.4f);
        Assert.True(_source.IsPlaying);
        _source.Clip = _source.Clip;
        Assert.True(_source.IsPlaying);
        _source.Clip = Tone(2);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void Inactive_and_disabled_sources_stop_and_activation_plays()
    {
        _source.Clip = Tone(10);
        _object.SetActive(false);
        // Has no effect on an inactive object; the sound below is started by the activation.
        _source.Play();
        Assert.False(_source.IsPlaying);
        _object.SetActive(true);
        Assert.True(_source.IsPlaying);
        _source.Enabled = false;
        Assert.False(_source.IsPlaying);
        _source.Enabled = true;
        _source.PlayOnActivation = false;
        _object.SetActive(false);
        _object.SetActive(true);
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void What_is_heard_is_the_sum_of_all_sounds_at_their_volumes()
    {
        _source.Clip = Tone(10, 0.5f);
        _source.Play();
        Assert.Equal(0.5f, Heard());

        // Each adds 0.25 * 0.5 = 0.125 on top of the clip's 0.5.
        _source.PlayOnce(Tone(10, 0.25f), 0.5f);
        _source.PlayOnce(Tone(10, 0.25f), 0.5f);
        Assert.Equal(0.75f, Heard());

        _source.Volume = 0.5f;
        Assert.Equal(0.375f, Heard());

        // Takes away only the clip's share, 0.5 * 0.5; the two single sounds stay with 0.25 * 0.5
        // = 0.125.
        _source.Clip = null;
        Assert.Equal(0.125f, Heard());

        _source.Pause();
        Assert.Equal(0, Heard());
        _source.Play();
        Assert.Equal(0.125f, Heard());

        _object.GetComponent<AudioListener>()!.Enabled = false;
        Assert.Equal(0, Heard());
        _object.GetComponent<AudioListener>()!.Enabled = true;
        _source.Stop();
        Assert.Equal(0, Heard());
    }

    [Fact]
    public void Snapshots_of_the_mixer_are_blended_by_weight()
    {
        var mixer = new AudioMixer
        {
            Groups = ["Music", "Voice"],
            Snapshots =
            [
                new AudioSnapshot { Name = "normal" },
                new AudioSnapshot { Name = "quiet", Volumes = [new AudioGroupVolume { Group = "Music", Volume = 0.5f }] },
            ],
        };
        Assert.Equal(["Music", "Voice"], mixer.FindGroups("Master").Select(group => group.Name));
        var music = _source.Group = Assert.Single(mixer.FindGroups("Music"));
        _source.Clip = Tone(10, 1);
        _source.Play();

        mixer.SwitchTo(mixer.FindSnapshot("quiet")!);
        Assert.Equal(0.5f, Heard());
        // Weights count relative to their sum: "normal" lists no volume for Music, which then
        // counts as 1, so (1 + 0.5) / 2 = 0.75.
        mixer.Blend([mixer.Snapshots[0], mixer.Snapshots[1]], [1, 1]);
        Assert.Equal(0.75f, music.Gain);
        Assert.Equal(0.75f, Heard());
    }

    [Fact]
    public void An_output_is_kept_filled_without_frames()
    {
        using var output = new CountingOutput();
        // Never stepped, so the output can't depend on frames. Declared after the output, it is
        // also disposed before it.
        using var app = new Application(new ApplicationOptions { Audio = output });
        Assert.True(SpinWait.SpinUntil(() => output.Queued > 40, TimeSpan.FromSeconds(60)));
    }

    private static Sound Tone(float seconds, float level = 0.5f) =>
        new(Enumerable.Repeat((short)(level * 32767), (int)(seconds * Rate)).ToArray(), 1, Rate);

    /// <summary>The level after all gradual changes of volume.</summary>
    private float Heard()
    {
        App.Step(0);
        var samples = new float[64];
        // The first mix lets gradual changes run out; only the last sample of the second is read.
        Application.Audio.Mix(samples, Rate);
        Application.Audio.Mix(samples, Rate);
        // Rounding hides the 16-bit steps: 0.5 is stored as 16383, slightly too low.
        return MathF.Round(samples[^1], 3);
    }

    private sealed class CountingOutput : IAudioOutput
    {
        private volatile int _queued;

        public int SampleRate => Rate;

        public int Queued => _queued;

        /// <summary>
        /// Two floats, one per channel, make one queued frame.
        /// </summary>
        public void Write(ReadOnlySpan<float> samples) => _queued += samples.Length / 2;

        public void Dispose()
        {
        }
    }
}
