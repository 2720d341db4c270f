using Hearth;

/// <summary>Fits a window to the screen's shape. Not built yet.</summary>
public class AutoScale : Behaviour;
