/*
 * Checks clips that animate properties of plain objects, and the format that stores them. Read
 * decodes JSON text and packed bytes through the same ClipFormat, and Add puts the clip on the
 * panel under the name "rise", together with a receiver for its events. The tests then step the
 * application and look at the panel, or compare a clip with what was written.
 */
using System.Numerics;
using System.Text;

namespace Hearth.Tests.Animation;

/// <summary>Clips on plain objects, read from text and from bytes.</summary>
public sealed class ClipAnimationTests : EngineTest
{
    /// <summary>
    /// A track's key is an object's path, a colon and a property; an empty path means the animated
    /// object itself. Each pair is a time and a value.
    /// </summary>
    private const string Text = """
        { "length": 0.4,
          "tracks": { ":LocalPosition.y": [[0, -12], [0.4, 0]], "Icon:LocalScale.x": [[0, 1], [0.4, 3]], ":Active": [[0, 1], [0.39, 1], [0.4, 0]] },
          "events": [[0, "Note", "begin"], [0.4, "Note", "end"]] }
        """;

    private readonly SceneObject _panel;

    public ClipAnimationTests() => _panel = new SceneObject("Panel");

    [Fact]
    public void Values_follow_their_curves_until_the_clip_switches_its_own_object_off()
    {
        var icon = new SceneObject("Icon", _panel.Transform).Transform;
        var animation = Add(Read(Encoding.UTF8.GetBytes(Text)));

        Assert.True(animation.Play("rise"));
        App.Step(0.1f);
        App.Step(0.1f);
        // After 0.2 of 0.4 seconds the values are halfway: -12 to 0 gives -6, and 1 to 3 gives 2.
        Assert.Equal(-6, _panel.Transform.LocalPosition.Y, 3);
        Assert.Equal(new Vector3(2, 1, 1), icon.LocalScale);
        // At speed 10 the next step covers a whole second and overshoots the end. The last values
        // must still be set and the event at 0.4 fired, although the clip switches its own panel
        // off there.
        animation.SetSpeed("rise", 10);
        App.Step(0.1f);
        Assert.Equal((false, false, 0), (_panel.ActiveSelf, animation.IsPlaying, _panel.Transform.LocalPosition.Y));
        Assert.Equal("begin end", TakeNotes());

        // An inactive object cannot play. With PlayOnActivation set, switching it on starts the
        // clip from the beginning, so "begin" fires again.
        Assert.False(animation.Play("rise"));
        animation.PlayOnActivation = true;
        _panel.SetActive(true);
        Assert.True(animation.IsPlayingClip("rise"));
        App.Step(0.01f);
        Assert.Equal("begin", TakeNotes());
    }

    [Fact]
    public void Packed_clips_come_back_and_damaged_ones_are_refused()
    {
        var turn = Rotations.FromEuler(new Vector3(10, 20, 30));
        var bytes = ClipFormat.Write(new AnimationClip
        {
            Length = 1.5f,
            Loop = true,
            Events = [new(0.5f, "Note", "text"), new(1, "Hit", 7, true)],
            Bones = [new BoneTrack { Path = "A/B", Positions = [Vector3.One], Rotations = [Quaternion.Identity, turn] }],
        });
        var clip = Read(bytes);
        Assert.Equal((1.5f, true, "A/B"), (clip.Length, clip.Loop, clip.Bones[0].Path));
        Assert.Equal([new(0.5f, "Note", "text"), new(1, "Hit", 7, true)], clip.Events);
        // A dot product near 1 means nearly the same rotation, which leaves room for rounding in
        // the packed form.
        Assert.True(Quaternion.Dot(turn, clip.Bones[0].Rotations[1]) > 0.99999f);

        // Every cut, from no bytes at all to one byte missing, must be refused with the same
        // exception.
        for (var length = 0; length < bytes.Length; length++)
            Assert.Throws<InvalidDataException>(() => Read(bytes[..length]));
        Assert.Throws<InvalidDataException>(() => Read("{ \"tracks\": { \"Sideways\": [] } }"u8.ToArray()));
    }

    private static AnimationClip Read(byte[] bytes) => (AnimationClip)((IAssetFormat)new ClipFormat()).Decode(bytes);

    private ClipAnimation Add(AnimationClip clip)
    {
        clip.Name = "rise";
        _panel.AddComponent<EventNotes>().Notes = Notes;
        var animation = _panel.AddComponent<ClipAnimation>();
        animation.PlayOnActivation = false;
        animation.Clips = [clip];
        return animation;
    }
}
