using Hearth;
using zr;

/// <summary>Sends the platform's messages to the game's root object "Core", even if a scene has another object of that name.</summary>
internal static class PlatformMessage
{
    public static void Send(string text, string method = nameof(Heart.SystemMessage)) =>
        (MainGame.CoreObject ?? SceneObject.Find("Core"))?.SendMessage(method, text);
}
