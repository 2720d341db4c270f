using System.Text;
using System.Text.RegularExpressions;
using Net;
using zr.ui;
using zr.ui.wui;

namespace zr;

// What the server refuses, and the words in which the player reads it.
public partial class Game
{
    /// <summary>A login that fails for this reason shows no message of its own.</summary>
    private const uint SilentLoginFailure = 1;

    /// <summary>Length limit, in characters, for a text from a message.</summary>
    private const int LongestText = 1000;

    [GeneratedRegex(@"\{[0-2]\}")]
    private static partial Regex Places { get; }

    private void OnLoginFailed(S2CAccLoginFail reply)
    {
        if (reply.reason == SilentLoginFailure)
            return;
        _isLoginRefused = true;
        UIWidgetHelp.Instance.ShowNoticeDlg(
            EWindowType.WT_OK, TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_38"), OnClickSDKRelogin, null);
    }

    /// <summary>Three codes announce a disconnect. They show nothing yet: the dialog after the disconnect names the reason.</summary>
    private void OnServerError(S2CSysError error)
    {
        UIManager.Instance.HideWaitScreen();
        switch (error.err_code)
        {
            case ErrorCode.ERR_ACCOUNT_LOGIN_AGAIN:
                LoginConflict = true;
                _loginConflictNotice = ErrorText(error.err_code, _loginConflictNotice);
                return;
            case ErrorCode.ERR_SERVER_MANTAIN:
                MaintainServer = true;
                _maintainServerNotice = ErrorText(error.err_code, _maintainServerNotice);
                return;
            case ErrorCode.ERR_QUEUE_MAX:
                QueueMax = true;
                return;
        }

        if (AntiaddictionManager.Instance.HandleAntiAddErrorCode(error))
            return;

        var text = TextOf(error);
        UINotice.Instance.ShowMessage(text);
        ClientEventMgr.Fire(ClientEvent.CE_SYS_ERROR, new CEventUintArgs(error.err_code));
        GameDebug.LogWarning(Format("CODE_TEXT_LOCALIZATION_36", text));
    }

    /// <summary>Text shown to the player: the server's own for code 0, otherwise that of the error table.</summary>
    internal static string TextOf(S2CSysError error) => error is { err_code: 0, err_msg: { } own }
        ? Fill(Utf8(own), error.@params, isFromServer: true)
        : Fill(PlainErrorText(error), error.@params);

    private static string ErrorText(uint code, string otherwise) =>
        DBErrorCode.GetErrorString(code) is { Length: > 0 } text ? text : otherwise;

    private static string PlainErrorText(S2CSysError error) =>
        error.err_code != 0 && DBManager.Instance.GetDB<DBErrorCode>()?.GetErrorInfo(error.err_code) is { } info
            ? info.mDesc
            : TextHelper.GetConstText("CODE_TEXT_LOCALIZATION_35") + error.err_code;

    /// <summary>Puts up to three parameters into the text.</summary>
    /// <remarks>If one is missing, its place stays visible; in the client's own texts, all places stay.</remarks>
    private static string Fill(string text, List<byte[]> parameters, bool isFromServer = false)
    {
        if (parameters.Count == 0)
            return text;
        if (parameters.Count > 3)
        {
            GameDebug.LogError("MSG_SYS_ERROR 参数过多!!!");
            return text;
        }

        // Used as a format, a server's text could ask for endless padding.
        if (isFromServer)
            return TextHelper.Cut(Places.Replace(text, place => ParameterAt(place, parameters)), LongestText);

        try
        {
            return string.Format(text, parameters.Select(Utf8).ToArray<object>());
        }
        catch (FormatException)
        {
            return text;
        }
    }

    private static string Format(string key, string argument) => Fill(TextHelper.GetConstText(key), [Encoding.UTF8.GetBytes(argument)]);

    private static string ParameterAt(Match place, List<byte[]> parameters) =>
        parameters.ElementAtOrDefault(place.ValueSpan[1] - '0') is { } value ? Utf8(value) : place.Value;

    private static string Utf8(byte[]? text) => TextHelper.Cut(Encoding.UTF8.GetString(text ?? []), LongestText);
}
