namespace Kiln.Sample.Server;

/// <summary>The notices that players read before they log in.</summary>
public sealed class NoticeEndpoints(ControlServer control) : WebEndpoints
{
    private const int News = 0, Event = 1, OpensByItself = 1;

    private static readonly object[] _notices =
    [
        new
        {
            title = "Hands wanted at the Great Kiln",
            content = "A fire needs somebody to light it, and somebody to sit up with it. Whoever has hands and patience is asked to come to <b>Potter's Rest</b>.",
            tag = News,
            type = OpensByItself,
            status = 0,
            notice_order = 1,
            icon_status = 1,
            sub_content = new[]
            {
                new { title = "How to begin", content = "Ask for Luma. She has the kettle on." },
                new { title = "Mind the shore", content = "What creeps up from the lake is wet, lopsided and not fired. Keep your feet dry." },
            },
        },
        new
        {
            title = "Market in Potter's Rest",
            content = "Wenna has mixed a new glaze, and nobody but her knows what colour it will be.",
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
}
