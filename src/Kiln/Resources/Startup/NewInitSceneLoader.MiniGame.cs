using System.Collections;
using zr;
using zr.ui.wui;

namespace KilnFirstPass;

/// <summary>In two regions, a mini game passes the time during the first download.</summary>
public sealed partial class NewInitSceneLoader
{
    /// <summary>Children of the canvas that stay visible while the mini game covers it.</summary>
    private static readonly string[] _besideMiniGame =
        ["UICamera", "MiniGameContainer", "Bg1", "Mask", "Wait", "MessageBox", "MiddleText"];

    private bool _hasMiniGame;

    public bool IsShowMiniGame() => (IsKoreanMiniGamePlatform() || IsSeaMiniGamePlatform()) && !RainMiniGame.IsFinish();

    public bool IsKoreanMiniGamePlatform() => GlobalConfig.Instance.PlatformName == "ios" && Const.Region == RegionType.KOREA;

    public bool IsSeaMiniGamePlatform() => GlobalConfig.Instance.PlatformName == "android" && Const.Region == RegionType.SEASIA;

    /// <summary>Starts the mini game if the control server allows it, and then the update in any case.</summary>
    public IEnumerator CoCheckStartMiniGame()
    {
        var url = $"{GlobalConfig.Instance.CSURLV}servlet/GetMiniGameState?game_mark={GlobalConfig.Instance.GameMark}";
        yield return HttpRequest.Instance?.CoGET(url, OnCheckOpenMiniGame, null);
        while (_hasMiniGame && !MiniGameManager.Instance.IsReady)
            yield return null;
        yield return StartRoutine(Patch());
    }

    public void OnCheckOpenMiniGame(string url, string? error, string reply, object? userData) =>
        _hasMiniGame = IsYes(error, reply) && MiniGameManager.Instance.StartGame(_miniGameContainer);

    private static bool IsYes(string? error, string reply) =>
        string.IsNullOrEmpty(error) && Kiln.JsonText.ParseObject(reply)?["data"] is { } data && DBTextResource.ParseI_s(data.ToString(), 0) == 1;

    private void StartWithMiniGame()
    {
        if (IsKoreanMiniGamePlatform())
            UIHelper.SetChildrenActiveExclude(_patchUI?.Transform, false, _besideMiniGame);
        else
            SetProcessText(zr.TextHelper.StartUpgrade);
        StartRoutine(CoCheckStartMiniGame());
    }
}
