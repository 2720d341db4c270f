using System.Text;
using Net;

namespace Kiln.Sample.Server;

/// <summary>Lets a scripted player answer other players' chat: in Korean, so that there is something to translate.</summary>
public static class SmallTalk
{
    private static readonly string[] _answers = ["좋은 날이네요. 차는 드셨어요?", "저도 갓 구워졌어요. 아직 따뜻해요.", "호수에 가면 개구리 노래를 꼭 들어 보세요."];

    /// <summary>Use it for one player only: two would answer each other forever.</summary>
    public static void Join(ScriptedPlayer player)
    {
        var count = 0;
        player.On<S2CChatCommon>(line =>
        {
            if (line.info!.uuid != player.Uuid)
                player.Main.Send(
                    new C2SChatCommon { type = line.type, info = new() { content = Encoding.UTF8.GetBytes(_answers[count++ % _answers.Length]) } });
        });
    }
}
