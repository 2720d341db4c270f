using System.Text;
using Net;
using zr;

namespace Kiln;

/// <summary>Sends commands to the game server as chat, "#word&amp;argument"; the server decides whom to obey.</summary>
internal static class ServerCommand
{
    /// <summary>Beginnings of typed words that are meant for the server.</summary>
    public const string Prefix = "c:", OtherPrefix = "x:";

    private const uint Channel = 1;

    public static bool HasPrefix(string word, string prefix) => word.StartsWith(prefix, StringComparison.OrdinalIgnoreCase);

    /// <summary>A typed word without its prefix, in lower case.</summary>
    public static string TextOf(string word) => word.Length < Prefix.Length ? "" : word[Prefix.Length..].ToLowerInvariant();

    public static void Send(string text, params string[] arguments)
    {
        if (!Const.IsDevelopmentBuild)
            return;
        var content = Encoding.UTF8.GetBytes(string.Join('&', [text, .. arguments]));
        NetClient.BaseClient.Send(new C2SChatCommon { type = Channel, info = new PkgChatC2S { content = content } });
    }
}
