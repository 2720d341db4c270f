/*
 * Defines how vectors, rotations and curve keys become named values and are built again from them.
 * TesselSerializeHelper registers one surrogate per type in a selector, and LevelRecordWriter
 * calls GetObjectData for values of those types. The order of the AddValue calls becomes the
 * member order of the stored record, while SetObjectData finds values by name.
 */
#pragma warning disable SYSLIB0050 // the level toolkit's file format is built on these interfaces

using System.Numerics;
using System.Runtime.Serialization;

/// <summary>Stores a 2D vector as "x" and "y".</summary>
public class Vector2SerializationSurrogate : ISerializationSurrogate
{
    public void GetObjectData(object obj, SerializationInfo info, StreamingContext context)
    {
        // The cast unboxes the value, so obj must be exactly a Vector2; another type throws.
        var v = (Vector2)obj;
        info.AddValue("x", v.X);
        info.AddValue("y", v.Y);
    }

    /// <summary>
    /// Ignores obj and returns a new value, so the caller must use the result. A missing name makes
    /// GetSingle throw.
    /// </summary>
    public object SetObjectData(object obj, SerializationInfo info, StreamingContext context, ISurrogateSelector? selector) =>
        new Vector2(info.GetSingle("x"), info.GetSingle("y"));
}

/// <summary>Stores a 3D vector as "x", "y" and "z".</summary>
public class Vector3SerializationSurrogate : ISerializationSurrogate
{
    public void GetObjectData(object obj, SerializationInfo info, StreamingContext context)
    {
        var v = (Vector3)obj;
        info.AddValue("x", v.X);
        info.AddValue("y", v.Y);
        info.AddValue("z", v.Z);
    }

    public object SetObjectData(object obj, SerializationInfo info, StreamingContext context, ISurrogateSelector? selector) =>
        new Vector3(info.GetSingle("x"), info.GetSingle("y"), info.GetSingle("z"));
}

/// <summary>Stores a rotation as "x", "y", "z" and "w".</summary>
public class QuaternionSerializationSurrogate : ISerializationSurrogate
{
    public void GetObjectData(object obj, SerializationInfo info, StreamingContext context)
    {
        var q = (Quaternion)obj;
        info.AddValue("x", q.X);
        info.AddValue("y", q.Y);
        info.AddValue("z", q.Z);
        info.AddValue("w", q.W);
    }

    /// <summary>
    /// Takes the four parts as stored and does not normalise them.
    /// </summary>
    public object SetObjectData(object obj, SerializationInfo info, StreamingContext context, ISurrogateSelector? selector) =>
        new Quaternion(info.GetSingle("x"), info.GetSingle("y"), info.GetSingle("z"), info.GetSingle("w"));
}

/// <summary>Stores a key of a curve.</summary>
public class KeyframeSerializationSurrogate : ISerializationSurrogate
{
    public void GetObjectData(object obj, SerializationInfo info, StreamingContext context)
    {
        var key = (Hearth.CurveKey)obj;
        info.AddValue("inTangent", key.InTangent);
        info.AddValue("outTangent", key.OutTangent);
        info.AddValue("tangentMode", key.TangentMode);
        info.AddValue("time", key.Time);
        info.AddValue("value", key.Value);
    }

    /// <summary>
    /// The constructor takes time and value first, although they are stored last. Reading by name
    /// makes that difference harmless.
    /// </summary>
    public object SetObjectData(object obj, SerializationInfo info, StreamingContext context, ISurrogateSelector? selector) =>
        new Hearth.CurveKey(
            info.GetSingle("time"), info.GetSingle("value"), info.GetSingle("inTangent"), info.GetSingle("outTangent"), info.GetInt32("tangentMode"));
}
