using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.CutScenes;

/// <summary>A player in the village, and static cut-scenes that a test makes up.</summary>
public abstract class CutSceneTest : IDisposable
{
    protected const uint KingRises = 2;
    protected const uint FirstFire = 3;

    private uint _lastId = 900;

    protected WorldGame World { get; } = WorldGame.Enter(new() { Vocation = 2, Gender = 2 });

    protected static TimelineManager Timelines => TimelineManager.Instance;

    /// <summary>What callbacks have written down.</summary>
    protected List<string> Notes { get; } = [];

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>An inactive object below "TimelineRoot" that plays these tracks for a second.</summary>
    protected static TimelineDirector Stage(string name, params TimelineTrack[] tracks)
    {
        var stage = new SceneObject(name, (SceneObject.Find("TimelineRoot") ?? new SceneObject("TimelineRoot")).Transform);
        stage.SetActive(false);
        var director = stage.AddComponent<TimelineDirector>();
        director.Timeline = new Timeline { Length = 1, Tracks = tracks };
        return director;
    }

    protected static CustomTrack Clips(params (float Start, ClipAsset Asset)[] clips) =>
        new() { Clips = [.. clips.Select(clip => new CustomTrack.Cue(clip.Start, clip.Asset))] };

    /// <summary>Puts a row among those that the table service remembers.</summary>
    /// <param name="cells">"column=text", beside those of a static cut-scene of that name.</param>
    protected uint Row(string name, params string[] cells)
    {
        var row = new Dictionary<string, string> { ["template_1-1"] = $"[{name}]", ["is_static"] = "1" };
        foreach (var cell in cells.Select(cell => cell.Split('=')))
            row[cell[0]] = cell[1];
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_timeline", "id", $"{++_lastId}").Add(row);
        return _lastId;
    }

    /// <summary>Its callback notes the name.</summary>
    protected void Play(string name, params string[] cells) => Timelines.Play(Row(name, cells), () => Notes.Add(name));

    protected void StepUntilOver() => World.StepUntil(() => !Timelines.IsPlaying(), "sees the cut-scenes end");
}
