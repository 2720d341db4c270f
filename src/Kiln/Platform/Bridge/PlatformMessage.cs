using Hearth;
using zr;

/// <summary>Sends the platform's messages to the game's root object; scenes may have other objects of that name.</summary>
internal static class PlatformMessage
{
    public static void Send(string text, string method = nameof(Heart.SystemMessage)) =>
        (MainGame.CoreObject ?? SceneObject.Find("Core"))?.SendMessage(method, text);
}
