using Hearth;

/// <summary>Marks an effect inside a part's model, which is copied onto the actor that wears the part.</summary>
public class SkinEffectMark : Behaviour
{
    /// <summary>It is shown and hidden with the part's effect.</summary>
    [Stored] public bool IsMark;
}
