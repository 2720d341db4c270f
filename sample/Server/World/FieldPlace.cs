namespace Kiln.Sample.Server;

/// <summary>Where a role last stood on a field map; instance 0 for a new role.</summary>
public sealed record FieldPlace(uint Instance, uint Line, float X, float Z)
{
    public FieldPlace() : this(0, 0, 0, 0)
    {
    }
}
