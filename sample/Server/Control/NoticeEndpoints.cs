namespace Kiln.Sample.Server;

/// <summary>The notices that players read before they log in.</summary>
public sealed class NoticeEndpoints(ControlServer control) : WebEndpoints
{
    private const int News = 0, Event = 1, OpensByItself = 1;

    private static readonly object[] _notices =
    [
        new
        {
            title = Both("Hands wanted at the Great Kiln", "큰 가마에서 일손을 구합니다"),
            content = Both(
                "A fire needs somebody to light it, and somebody to sit up with it. Whoever has hands and patience is asked to come to <b>Potter's Rest</b>.",
                "불에는 붙일 사람도, 곁에서 밤새울 사람도 필요합니다. 손과 참을성이 있는 분은 <b>도공의 쉼터</b>로 와 주세요."),
            tag = News,
            type = OpensByItself,
            status = 0,
            notice_order = 1,
            icon_status = 1,
            sub_content = new[]
            {
                new
                {
                    title = Both("How to begin", "시작하는 법"),
                    content = Both("Ask for Luma. She has the kettle on.", "루마를 찾으세요. 찻물을 올려 두었습니다."),
                },
                new
                {
                    title = Both("Mind the shore", "물가를 조심하세요"),
                    content = Both(
                        "What creeps up from the lake is wet, lopsided and not fired. Keep your feet dry.",
                        "호수에서 기어 나오는 것은 젖었고, 비뚤고, 굽지 않았습니다. 발을 적시지 마세요."),
                },
            },
        },
        new
        {
            title = Both("Market in Potter's Rest", "도공의 쉼터 장날"),
            content = Both(
                "Wenna has mixed a new glaze, and nobody but her knows what colour it will be.",
                "웬나가 새 유약을 섞었는데, 무슨 색이 될지는 웬나만 압니다."),
            tag = Event,
            type = OpensByItself,
            status = 0,
            notice_order = 2,
            icon_status = 0,
            sub_content = Array.Empty<object>(),
        },
    ];

    public override void Map(IEndpointRouteBuilder routes) =>
        control.Map(routes, "getNoticeData", _ => ControlReply.Ok(new { notice_list = _notices }));

    /// <summary>The request names no language, so each text comes in both.</summary>
    private static string Both(string english, string korean) => $"{english}\n{korean}";
}
