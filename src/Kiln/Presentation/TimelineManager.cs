using Hearth;

namespace zr;

/// <summary>Plays cut-scenes. Not built yet.</summary>
[ScriptVisible]
public partial class TimelineManager : Singleton<TimelineManager>
{
    /// <summary>The cut-scene that plays now, or none.</summary>
    public TimelineInfo? mPlayingTimeline => null;

    public bool IsPlaying => false;

    public bool IsLoading => false;

    public bool IsPreloading => false;

    public bool ShouldPlayOpenningTimeline => false;

    public bool OpenningTimelineHavePlayed => false;

    /// <summary>Without a player for them every cut-scene is over at once.</summary>
    public void Play(uint id, Action? finishCallback, AvatarProperty? avatarProperty = null, uint vocation = 0, uint gender = 0) =>
        finishCallback?.Invoke();

    public bool Preload(uint id, Action? finishCallback) => false;

    public bool IsDirectorPlaying() => false;

    public void Stop()
    {
    }

    public void SendMessageToUILeftBtn(bool isShow)
    {
    }

    public void SendMessageToUIRightBtn(bool isShow)
    {
    }

    public void PlayWeddingChapelTimeline() => LuaScriptMgr.Instance.CallLuaFunction("TimelineLuaManager_PlayWeddingChapelTimeline");

    public void Update()
    {
    }

    public void Reset()
    {
    }
}
