/*
 * Answers a client's update check with a list of four resources, and serves the published files
 * among them. Offer builds each download address from the same folder constant that Map puts in
 * the download route, so the two stay in step. Both Offer and Send go through PublishedWorld on
 * each request, so a new publication shows without a restart.
 */
namespace Kiln.Sample.Server;

/// <summary>Tells clients which resources exist, and serves them.</summary>
public sealed class UpdateEndpoints(ControlServer control, PublishedWorld world) : WebEndpoints
{
    private const string Folder = "resources";

    public override void Map(IEndpointRouteBuilder routes)
    {
        control.Map(routes, "updateCheck", request => Offer(request.Root), isAnswerEnciphered: true);
        control.Map(routes, "WPRDCheck2", request => Offer(request.Root), isAnswerEnciphered: true);
        // The address that builds without a publisher use.
        routes.MapGet("/Marshal/v2/servlet/updateCheck", () => Results.Redirect("/v1/updateCheck"));
        routes.MapGet($"/{Folder}/{{folder}}/{{name}}", Send);
    }

    /// <summary>Kinds 1 and 2 came with the program. The bundle list must come last: clients stop reading there.</summary>
    private ControlReply Offer(string root)
    {
        if (world.ReadVersions() is not { } published)
            return ControlReply.Refuse(0);
        var version = published.Version.ToString();
        return ControlReply.Ok(new
        {
            update_cfg = new object[]
            {
                new { type = "res1", ver = "1" },
                new { type = "res2", ver = "1" },
                File("res3", $"{PublishedWorld.Packs}/bin_config.json"),
                File("res4", $"{PublishedWorld.Bundles}/0.pak"),
            },
        });

        // The root has to end in a slash, since none is added here. A path that the published list
        // lacks gets an empty md5, not an error.
        object File(string type, string path) =>
            new { type, ver = version, md5 = published.Files.GetValueOrDefault(path, ""), url = $"{root}{Folder}/{path}" };
    }

    /// <summary>
    /// Find gives null for folders other than bundles and packs, so these end in a 404 just like
    /// missing files. Ranges let a client resume a broken download.
    /// </summary>
    private IResult Send(string folder, string name) => world.Find(folder, name) is { } path
        ? Results.File(path, "application/octet-stream", enableRangeProcessing: true)
        : Results.NotFound();
}
