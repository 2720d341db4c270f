using System.Numerics;
using Hearth;

/// <summary>Shows a model inside a window, through a camera of its own. Not built yet.</summary>
public partial class UIPreviewTexture : Behaviour
{
    [Stored] public Vector3 CameraPosOffset = new(0, 2.23f, -8.02f);

    /// <summary>Where the shown object stands.</summary>
    public Vector3 Position => Vector3.Zero;
}
