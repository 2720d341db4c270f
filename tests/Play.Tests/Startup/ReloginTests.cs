using Hearth;
using zr;

namespace Kiln.Play.Tests.Startup;

/// <summary>Returns to the login, again and again, after a whole start.</summary>
public sealed class ReloginTests : StartupTest
{
    private readonly List<string> _errors = [];

    [Fact]
    public void A_hundred_returns_to_the_login_leave_nothing_behind()
    {
        Settings.Server.WorldFolder = PackedWorld.Folder;
        StartProgram();
        StepUntil(IsAtLogin);
        for (var i = 0; i < 3; i++)
            Return();

        Log.Written += Remember;
        // The platform's question about who plays appears a little later than the login, while the memory is measured.
        var (memory, before) = (Memory(), Count());
        for (var i = 0; i < 100; i++)
            Return();
        Log.Written -= Remember;
        Assert.Equal(before, Count());
        // A handler or routine that stays behind keeps its whole window or scene.
        Assert.InRange(Memory() - memory, long.MinValue, 500_000);
        Assert.Empty(_errors);
    }

    private static bool IsAtLogin() =>
        Game.Instance.mIsInited && Game.Instance.GetFSM()?.GetCurState()?.GetChild()?.GetID() == GameState.GS_INIT_DONE;

    private void Return()
    {
        Game.Instance.Relogin();
        Assert.False(IsAtLogin());
        StepUntil(IsAtLogin);
    }

    /// <summary>Bytes in use after the loader has released unused assets, which it does once a minute.</summary>
    private long Memory()
    {
        for (var seconds = 0f; seconds < 70; seconds += Clock.LongestFrame)
            App.Step(Clock.LongestFrame);
        return GC.GetTotalMemory(forceFullCollection: true);
    }

    /// <summary>Number of objects by name, so that a leak shows what it is.</summary>
    private static string Count()
    {
        var objects = new List<Transform>();
        SceneObject.FindAll(objects);
        return string.Join("\n", objects.GroupBy(transform => transform.Name).OrderBy(group => group.Key)
            .Select(group => $"{group.Key} {group.Count()}"));
    }

    private void Remember(string message, string stack, LogKind kind, bool fromMainThread)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            _errors.Add(message);
    }
}
