using System.Numerics;

public partial class Actor
{
    /// <summary>Where it stands; zero once it is gone.</summary>
    public Vector3 Position => Trans?.Position ?? Vector3.Zero;

    /// <summary>Stops it, and ends its walk for the server too.</summary>
    public void Halt()
    {
        Stop();
        MoveCtrl?.TryWalkAlongStop();
    }
}
