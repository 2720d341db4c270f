/*
 * Finds out from the control server whether store-review mode is on, and which systems and widgets
 * it hides. InitAuditState sets a flag in AuditManager; GetAuditWidgetIds reads the flags and
 * therefore has to run after it. Both build their address with AuditUrl and read the reply with
 * ReadAuditReply, which follow the same encryption setting and so must stay in step.
 */
using System.Collections;
using System.Globalization;
using Hearth;
using Kiln;
using Kiln.Protocol;
using Newtonsoft.Json.Linq;
using Utils;
using zpatch;
using zr;

namespace KilnFirstPass;

/// <summary>Asks the control server for the store-review mode and what it hides; the current start-up does not use it.</summary>
public sealed partial class NewInitSceneLoader
{
    /// <summary>Repeats the request until there is an answer.</summary>
    public IEnumerator InitAuditState()
    {
        var url = AuditUrl("queryPS", $"os=ios&pver={AuditManager.Instance.AuditVersion}&game_mark={GlobalConfig.Instance.GameMark}");
        JToken? result = null;
        // Any "result" token ends the loop, even a JSON null, which is a token and not a C# null;
        // a missing one means a wait and another request.
        while (result is null)
        {
            using var request = WebRequest.Get(url);
            yield return request;
            result = ReadAuditReply(request)?["result"];
            if (result is not null)
                break;
            Log.Error("InitAuditState error:" + ExplainAuditReply(request));
            yield return new WaitForSeconds(KilnSettings.Current.Session.DownloadRetrySeconds);
        }

        // A number equal to 1 means open; the string "1", true and null count as closed.
        var isOpen = result.Type is JTokenType.Integer or JTokenType.Float && (double)result == 1;
        if (ZPatchConfig.GetApkType() != ApkType.EMPTY)
            AuditManager.Instance.Open = isOpen;
        else
            AuditManager.Instance.OpenButCanPatch = isOpen;
        if (AuditManager.Instance.Open && GlobalConfig.Instance.PlatformName == "ios")
            new SceneObject("video").AddComponent<SplashVideo>();
        else
            ShowCamera();
    }

    public IEnumerator GetAuditWidgetIds()
    {
        var audit = AuditManager.Instance;
        if (!audit.Open && !audit.OpenButCanPatch)
            yield break;
        using var request = WebRequest.Get(AuditUrl("queryPSInfo", $"os=ios&game_mark={GlobalConfig.Instance.GameMark}&pver={audit.AuditVersion}"));
        yield return request;
        // A failed request is not repeated here: the missing reply becomes an empty list and no id
        // is added.
        foreach (var entry in (ReadAuditReply(request)?["args"] as JArray)?.OfType<JObject>() ?? [])
        {
            AddShieldId("systemId", entry);
            AddShieldId("widgetId", entry);
        }
    }

    public void AddShieldId(string key, JObject json_data)
    {
        // The ids are a comma-separated text: "3,x,7" adds 3 and 7. A missing entry gives one
        // empty part, which fails to parse and is skipped.
        foreach (var part in ((string?)(json_data[key] as JObject)?["ids"] ?? "").Split(','))
        {
            if (!uint.TryParse(part, CultureInfo.InvariantCulture, out var id))
                continue;
            if (key == "widgetId")
                AuditManager.Instance.AddShieldWId(id);
            else
                AuditManager.Instance.AddShiledSId(id);
        }
    }

    /// <summary>
    /// With encryption the whole query travels as one escaped "sign" parameter.
    /// </summary>
    private static string AuditUrl(string operation, string query) => GlobalConfig.Instance.CSURLVP + operation + "?"
        + (GlobalConfig.Instance.IsUserEncryptUrl ? "sign=" + UrlText.Escape(AES.Encode(query, Const.CS_URL_KEY, Const.CS_URL_KEY)) : query);

    private static string ExplainAuditReply(WebRequest request)
    {
        if (request.Error is { } error)
            return error;
        if (request.Text.Length == 0)
            return " return is null";
        // Error and empty text are ruled out above, so a readable object here means that its
        // "result" was missing.
        return ReadAuditReply(request) is null ? " json_data is null" : " ret is null";
    }

    private static JObject? ReadAuditReply(WebRequest request)
    {
        if (request.Error is not null || request.Text.Length == 0)
            return null;
        return JsonText.ParseObject(
            GlobalConfig.Instance.IsUserEncryptUrl ? AES.DecodeReply(request.Text, Const.CS_URL_KEY, Const.CS_URL_KEY) : request.Text);
    }
}
