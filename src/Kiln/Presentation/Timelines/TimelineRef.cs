using Hearth;

/// <summary>The identifier of the object that a track uses.</summary>
public class TimelineRefInfo
{
    [Stored] public string trackName = "";
    [Stored] public string guid = "";
}

/// <summary>Binds tracks of the director beside it to objects outside its template, which register under an identifier.</summary>
public class TimelineRef : Behaviour
{
    [Stored] public List<TimelineRefInfo> list = [];

    public TimelineRefInfo? GetTimelineRefInfo(string trackName) => list.Find(info => info.trackName == trackName);

    /// <summary>A track with an unregistered identifier has no object.</summary>
    public void StartBinding()
    {
        if (GetComponent<TimelineDirector>() is not { } director)
        {
            Log.Error("no director component");
            return;
        }

        foreach (var track in director.Tracks)
        {
            if (GetTimelineRefInfo(track.Name) is { } info)
                director.SetBinding(track, TimelineRefManager.Instance.GetSceneObjectByGUID(info.guid));
        }
    }

    protected override void OnStart() => StartBinding();
}
