/*
 * Replaces the texts stored in the canvas when the object is created, choosing them by
 * Const.Language. A language without a case keeps the stored texts.
 */
using Hearth;

namespace zr;

/// <summary>Adapts the start-up canvas's first texts to the player's language.</summary>
public class InitSceneLocalize : Behaviour
{
    [Stored] public Label TipsText = null!;
    [Stored] public Label MessageBoxText = null!;
    [Stored] public Label OkBtnText = null!;
    [Stored] public Label CancelBtnText = null!;

    protected override void OnCreated()
    {
        switch (Const.Language)
        {
            case LanguageType.TRADITIONAL_CHINESE:
                Write("加載場景資源中...(此過程不消耗流量)", "網絡出現問題，點擊可以重試", "重試連接");
                break;
            case LanguageType.KOREAN:
                Write("화면 이동중입니다…(해당 과정 데이터 소모되지 않습니다.)", "네트워크 오류, 선택 시 dfa 다시 시도 가능합니다.", "재 시도");
                break;
            // If there is no localization, the guard fails and English falls to the next case,
            // which blanks the texts.
            case LanguageType.ENGLISH when LocalizeManager.Instance.Localize is { } texts:
                Write(texts.LoadingNotice, texts.InitSceneGetUpgradeInfoFailed, texts.BtnRetry);
                break;
            case LanguageType.ASIAN_ENGLISH or LanguageType.VIETNAMESE or LanguageType.THAI or LanguageType.ENGLISH:
                Write("", "", "");
                break;
        }
    }

    /// <summary>
    /// Both buttons get the same label, since one text serves for OK and cancel alike.
    /// </summary>
    private void Write(string tips, string message, string buttons)
    {
        TipsText.Text = tips;
        MessageBoxText.Text = message;
        OkBtnText.Text = CancelBtnText.Text = buttons;
    }
}
