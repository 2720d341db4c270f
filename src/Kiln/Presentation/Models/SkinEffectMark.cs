using Hearth;

/// <summary>Marks an effect in the model of a body part, so that the actor who wears the part can show and hide it.</summary>
public class SkinEffectMark : Behaviour
{
    /// <summary>Must be true on parts that are attached to the model; ignored on those that replace a piece of it.</summary>
    [Stored] public bool IsMark;
}
