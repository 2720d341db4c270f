/*
 * Turns clips into bytes and back. Write and Decode mirror each other: head, length, loop flag,
 * events, then bones, with no field names stored, so a change of order or type in one must be made
 * in the other. Decode passes data that opens with a brace to ClipText, and that is the one route
 * here that yields value tracks. Rotations travel as PackedRotation, four shorts instead of four
 * floats.
 */
using System.Numerics;

namespace Hearth;

/// <summary>Reads clips from bundles: bone poses in binary form, or text written by hand.</summary>
public sealed class ClipFormat : AssetFormat<AnimationClip, AnimationClip>
{
    private const uint Magic = 0x50494C43; // "CLIP"
    private const int Version = 1;

    public override AssetKind Kind => AssetKind.Clip;

    public static byte[] Write(AnimationClip clip)
    {
        // The binary layout has no place for value tracks, so such a clip is refused instead of
        // losing them silently.
        if (clip.Values.Length > 0)
            throw new ArgumentException("courses of values are kept as text");
        var writer = new DataWriter(Magic, Version);
        writer.Write(clip.Length);
        writer.Write(clip.Loop);
        writer.Write(clip.Events.Count);
        foreach (var item in clip.Events)
            WriteEvent(writer, item);
        writer.Write(clip.Bones.Length);
        foreach (var bone in clip.Bones)
        {
            writer.WriteText(bone.Path);
            writer.WriteList<Vector3>(bone.Positions);
            writer.WriteList<PackedRotation>([.. bone.Rotations.Select(PackedRotation.Pack)]);
            writer.WriteList<Vector3>(bone.Scales);
        }
        return writer.ToArray();
    }

    protected override AnimationClip Decode(ReadOnlyMemory<byte> bytes)
    {
        // The brace must be the very first byte; text after a space or a byte order mark would go
        // to the binary reader.
        if (bytes.Length > 0 && bytes.Span[0] == (byte)'{')
            return ClipText.Read(bytes);
        var reader = new DataReader(bytes.Span);
        reader.ReadHead(Magic, Version);
        var length = reader.Read<float>();
        // Written as a negation so that NaN is refused too, since both comparisons are false for
        // it. A length of 0 passes, 3600 does not.
        if (!(length >= 0 && length < 3600))
            throw new InvalidDataException("the clip has no sensible length");
        var loop = reader.Read<bool>();
        var events = new ClipEvent[reader.ReadCount(smallestItem: 8)];
        for (var i = 0; i < events.Length; i++)
            events[i] = ReadEvent(ref reader);
        var bones = new BoneTrack[reader.ReadCount(smallestItem: 14)];
        for (var i = 0; i < bones.Length; i++)
        {
            // The Rotations initializer normalizes again and aligns signs, which removes the small
            // errors in length left by packing.
            bones[i] = new BoneTrack
            {
                Path = reader.ReadText(),
                Positions = reader.ReadList<Vector3>(),
                Rotations = [.. reader.ReadList<PackedRotation>().Select(packed => packed.Unpack())],
                Scales = reader.ReadList<Vector3>(),
            };
        }
        return new AnimationClip { Length = length, Loop = loop, Events = events, Bones = bones };
    }

    /// <summary>
    /// Decode already built the finished clip, so nothing remains to be resolved through the
    /// references.
    /// </summary>
    protected override AnimationClip Create(AnimationClip decoded, IAssetReferences references) => decoded;

    private static void WriteEvent(DataWriter writer, ClipEvent item)
    {
        writer.Write(item.Time);
        writer.WriteText(item.Method);
        writer.Write(item.ReceiverRequired);
        // The tag byte tells ReadEvent which type follows. Null and types without a case, such as
        // an engine object, become '-' and come back as null.
        switch (item.Argument)
        {
            case string text:
                writer.Write((byte)'t');
                writer.WriteText(text);
                break;
            case int whole:
                writer.Write((byte)'i');
                writer.Write(whole);
                break;
            case float number:
                writer.Write((byte)'f');
                writer.Write(number);
                break;
            default:
                writer.Write((byte)'-');
                break;
        }
    }

    private static ClipEvent ReadEvent(ref DataReader reader)
    {
        var time = reader.Read<float>();
        var method = reader.ReadText();
        var required = reader.Read<bool>();
        object? argument = (char)reader.Read<byte>() switch
        {
            't' => reader.ReadText(),
            'i' => reader.Read<int>(),
            'f' => reader.Read<float>(),
            _ => null,
        };
        return new ClipEvent(time, method, argument, required);
    }

    /// <summary>A rotation with two bytes for each number, which is finer than any eye can see.</summary>
    private readonly record struct PackedRotation(short X, short Y, short Z, short W)
    {
        public static PackedRotation Pack(Quaternion q)
        {
            // Unit length keeps each number within -1 to 1, so the scaled value fits a short: 1
            // becomes 32767 and 0.5 becomes 16384.
            q = Quaternion.Normalize(q);
            return new PackedRotation(Pack(q.X), Pack(q.Y), Pack(q.Z), Pack(q.W));
        }

        public Quaternion Unpack() => new Quaternion(X, Y, Z, W) * (1f / short.MaxValue);

        private static short Pack(float value) => (short)MathF.Round(value * short.MaxValue);
    }
}
