using Hearth;
using zr.ui.wui;

namespace Kiln.Play.Tests.Windows;

/// <summary>Opens the windows of the sample that need no world around them.</summary>
public sealed class OpeningTests : WindowGameTest
{
    /// <summary>Expected error, since no server answers here.</summary>
    private const string NoServer = "Control server error";

    private const string Ending = "Window.template.json";

    private static readonly Dictionary<string, object?[]> _parameters = new()
    {
        ["UIAntiAddictionSystemWindow"] = [0],
        ["UIPolicyNoticeWindow"] = [1],
        ["UIWebBrowserWindow"] = ["http://127.0.0.1/"],
    };

    /// <summary>Parts of other windows.</summary>
    private static readonly string[] _noWindows = ["UILoadingWindow", "UICurrencyWindow"];

    /// <summary>Windows that show a role's skills. The tests of the fight open them.</summary>
    private static readonly string[] _needRole = ["UISkillWindow", "UISkillDescTipsWindow", "UINewSkillWindow"];

    /// <summary>Windows that need a person, a dialogue or an instance. The tests of the story open them.</summary>
    private static readonly string[] _needStory = ["UIDialogWindow", "UINpcDialogWindow", "UIInstanceEnterWindow", "UIInstanceResultWindow"];

    /// <summary>Windows that need another player.</summary>
    private static readonly string[] _needCompany = ["UIWatchPlayerWindow"];

    /// <summary>Windows that need a part of the world that is not downloaded yet. Their own tests open them.</summary>
    private static readonly string[] _needPatch = ["UIPatchWindow"];

    /// <summary>Windows that need goods. The tests of the bag open them.</summary>
    private static readonly string[] _needGoods = ["UIGoodsTipsWindow", "UIEquipmentTipsWindow", "UIGoodsGetWayWindow"];

    [Fact]
    public void Every_window_of_the_sample_opens_and_closes_without_an_error()
    {
        var errors = new List<string>();
        Log.Listener remember = (message, _, kind, _) =>
        {
            if (kind is LogKind.Error or LogKind.Exception && !message.Contains(NoServer))
                errors.Add(message);
        };
        Log.Written += remember;
        var templates = Path.Join(PackedWorld.Content, "Assets/Res/L_UI/Widget/Preset");
        var names = Directory.GetFiles(templates, "UI*" + Ending)
            .Select(file => Path.GetFileName(file)[..^".template.json".Length])
            .Except(_noWindows).Except(_needRole).Except(_needStory).Except(_needCompany)
            .Except(_needPatch).Except(_needGoods);
        foreach (var name in names)
        {
            UIManager.Instance.ShowWindow(name, _parameters.GetValueOrDefault(name, []));
            StepUntil(() => errors.Count > 0 || UIManager.Instance.GetWindow(name) is not null, $"{name} does not open");
            UIManager.Instance.CloseWindow(name);
            Assert.True(errors.Count == 0, $"{name}: {string.Join('\n', errors)}");
        }
        Log.Written -= remember;
    }
}
