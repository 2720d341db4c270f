using Hearth;

/// <summary>Marks an effect inside a part's model, which is copied onto the actor that wears the part.</summary>
public class SkinEffectMark : Behaviour
{
    /// <summary>The effect is shown and hidden with that of the part.</summary>
    [Stored] public bool IsMark;
}
