namespace zr;

/// <summary>How much of an actor is visible.</summary>
public enum EVisibleMode
{
    Visible = 1,

    /// <summary>The name without the model.</summary>
    Name,
    Invisible,
}
