using Hearth;

/// <summary>Marks the part of a beam that is stretched.</summary>
public class StretchTarget : Behaviour;
