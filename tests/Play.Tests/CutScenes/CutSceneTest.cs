using Hearth;
using Kiln.Harness;
using zr;

namespace Kiln.Play.Tests.CutScenes;

/// <summary>Gives tests a player in the village, and cut-scenes that they make up. These are static: their objects are part of the scene.</summary>
public abstract class CutSceneTest : IDisposable
{
    protected const uint KingRises = 2;
    protected const uint FirstFire = 3;

    private uint _lastId = 900;

    protected WorldGame World { get; } = WorldGame.Enter(new() { Vocation = 2, Gender = 2 });

    protected static TimelineManager Timelines => TimelineManager.Instance;

    /// <summary>Notes made by callbacks.</summary>
    protected List<string> Notes { get; } = [];

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Adds an inactive object below "TimelineRoot" that plays these tracks for a second.</summary>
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

    /// <summary>Adds a row to those that the table service has cached.</summary>
    /// <param name="cells">More cells, as "column=text". The row is already that of a static cut-scene of this name.</param>
    protected uint Row(string name, params string[] cells)
    {
        var row = new Dictionary<string, string> { ["template_1-1"] = $"[{name}]", ["is_static"] = "1" };
        foreach (var cell in cells.Select(cell => cell.Split('=')))
            row[cell[0]] = cell[1];
        DBManager.Instance.QuerySqliteRow<string>(GlobalConfig.DBFile, "data_timeline", "id", $"{++_lastId}").Add(row);
        return _lastId;
    }

    /// <summary>Adds the row of a static cut-scene and plays it. The callback notes the name.</summary>
    protected void Play(string name, params string[] cells) => Timelines.Play(Row(name, cells), () => Notes.Add(name));

    protected void StepUntilOver() => World.StepUntil(() => !Timelines.IsPlaying(), "sees the cut-scenes end");
}
