using Hearth;
using zr;

/// <summary>What a platform tells the game comes to the root object; scenes may have other objects of its name.</summary>
internal static class PlatformMessage
{
    public static void Send(string text, string method = nameof(Heart.SystemMessage)) =>
        (MainGame.CoreObject ?? SceneObject.Find("Core"))?.SendMessage(method, text);
}
