namespace zr;

/// <summary>Carries the look of a player on a mount. Not built yet.</summary>
public class ClientRider : Actor;
