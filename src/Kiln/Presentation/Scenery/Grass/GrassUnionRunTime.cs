using System.Numerics;
using Hearth;

/// <summary>A group of tufts ready for drawing; entry i of each list belongs to tuft i.</summary>
public class GrassUnionRunTime
{
    /// <summary>Length of a record with position, angles, scale, three packed colour channels and the top's alpha.</summary>
    private const int TurnedLength = 13;

    /// <summary>Length of a record with position, scale and the top's colour.</summary>
    private const int PlainLength = 10;

    public readonly List<Matrix4x4> matrixs = [];
    public readonly List<Vector4> topColGroup = [];

    /// <summary>Empty for tufts without rotation.</summary>
    public readonly List<Vector4> bottomColGroup = [];

    /// <summary>Incomplete records at the end are left out.</summary>
    public GrassUnionRunTime(ReadOnlySpan<float> numbers, bool withRotation)
    {
        var length = withRotation ? TurnedLength : PlainLength;
        for (; numbers.Length >= length; numbers = numbers[length..])
        {
            if (withRotation)
                AddTurned(numbers);
            else
                AddPlain(numbers);
        }
    }

    /// <summary>Splits each packed colour channel: 800.0625 is 0.8 at the top (800 / 1000) and 0.625 at the foot (0.0625 * 10).</summary>
    private void AddTurned(ReadOnlySpan<float> record)
    {
        matrixs.Add(Matrices.FromPose(new Vector3(record), Rotations.FromEuler(new Vector3(record[3..])), new Vector3(record[6..])));
        var packed = new Vector3(record[9..]);
        var whole = Vector3.Round(packed, MidpointRounding.ToNegativeInfinity);
        topColGroup.Add(new Vector4(whole / 1000, record[12]));
        bottomColGroup.Add(new Vector4((packed - whole) * 10, 0));
    }

    private void AddPlain(ReadOnlySpan<float> record)
    {
        matrixs.Add(Matrices.FromPose(new Vector3(record), Quaternion.Identity, new Vector3(record[3..])));
        topColGroup.Add(new Vector4(record[6..]));
    }
}
