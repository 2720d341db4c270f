using Hearth;

namespace zr;

/// <summary>Plays the film at the program's start. Not built yet.</summary>
public class SplashVideo : Behaviour;
