using System.Numerics;

namespace Hearth;

/// <summary>Matrix functions missing in System.Numerics. Vectors are rows, multiplied from the left.</summary>
public static class Matrices
{
    /// <summary>Builds a matrix that scales, then rotates, then moves.</summary>
    public static Matrix4x4 FromPose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        matrix.X *= scale.X;
        matrix.Y *= scale.Y;
        matrix.Z *= scale.Z;
        matrix.Translation = position;
        return matrix;
    }

    /// <summary>Gives a projection another near plane, so that a mirror's camera sees nothing in front of its surface.</summary>
    /// <param name="projection">Left-handed, with depths from 0 to 1.</param>
    /// <param name="near">In camera space, with its normal pointing away from the camera.</param>
    public static Matrix4x4 WithNearPlane(Matrix4x4 projection, Plane near)
    {
        if (!Matrix4x4.Invert(projection, out var inverse))
            return projection;
        // The corner of the view farthest behind the new plane keeps the depth 1.
        var corner = Vector4.Transform(new Vector4(MathF.Sign(near.Normal.X), MathF.Sign(near.Normal.Y), 1, 1), inverse);
        var plane = new Vector4(near.Normal, near.D);
        var depth = plane * (Vector4.Dot(corner, new Vector4(projection.M14, projection.M24, projection.M34, projection.M44)) /
            Vector4.Dot(corner, plane));
        projection.M13 = depth.X;
        projection.M23 = depth.Y;
        projection.M33 = depth.Z;
        projection.M43 = depth.W;
        return projection;
    }
}
