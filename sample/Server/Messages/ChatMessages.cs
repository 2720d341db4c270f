using System.Text;
using Net;
using static zr.ErrorCode;

namespace Kiln.Sample.Server;

/// <summary>Module 12: written and spoken chat. There is one channel, the map's.</summary>
public sealed class ChatMessages(Commands commands, GameClock clock) : MessageModule
{
    private const int MostLetters = 200, MostClientData = 128;
    private const float SecondsBetweenLines = 0.5f;

    public override int Number => 12;

    public override void Register(MessageRouter router) => router.OnRefusable<C2SChatCommon>(Say);

    /// <summary>The client's own data, such as the file of a voice message, is passed on unread.</summary>
    private ushort Say(Player player, C2SChatCommon request)
    {
        var text = Encoding.UTF8.GetString(request.info?.content ?? []);
        if (commands.TryRun(player, text))
            return 0;
        if (request.info is not { } said || text.Length > MostLetters || said.client_data?.Length > MostClientData)
            return ERR_CHAT_LEN_ERR;
        var speaker = player.Note<Speaker>();
        if (clock.Now < speaker.NextTurn)
            return ERR_CHAT_TOO_MANY;

        speaker.NextTurn = clock.In(SecondsBetweenLines);
        var line = new PkgChatS2C { uuid = player.Uuid, name = player.Brief.name, content = said.content, client_data = said.client_data };
        foreach (var listener in player.Map?.Players ?? [])
            listener.Send(new S2CChatCommon { type = request.type, info = line });
        return 0;
    }

    private sealed class Speaker
    {
        public long NextTurn { get; set; }
    }
}
