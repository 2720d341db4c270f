/*
 * Runs Lua code and checks what comes back: names that scripts must not see have to read as nil,
 * and calls given a path outside the game's folder have to end in a refusal. The second test needs
 * live components, so it puts HttpRequest and ResourceLoader on a scene object first, then steps
 * frames until the script has set the global answer.
 */
using Hearth;
using KilnEngine;

namespace Kiln.Tests.Scripting;

/// <summary>Scripts cannot reach the game's secrets, files outside its folder or other programs.</summary>
public sealed class ScriptSafetyTests : ScriptTest
{
    /// <summary>
    /// In a dotted name, the parts before the last must still be visible, since indexing nil raises
    /// an error instead of returning null.
    /// </summary>
    [Theory]
    [InlineData("LuaScriptMgr")]
    [InlineData("ResExtract")]
    [InlineData("System")]
    [InlineData("Kiln")]
    [InlineData("Newtonsoft")]
    [InlineData("LuaClient.BundlePassword")]
    [InlineData("LuaClient.get_BundlePassword")]
    [InlineData("PQOSManager.getOSBridge().loadExternalFileData")]
    [InlineData("Hearth.SceneObject('x').SendMessage")]
    [InlineData("zr.ClientEvent.GetUnderlyingType")]
    [InlineData("zpatch.ZPatchManager.Instance.ForgetFile")]
    [InlineData("zpatch.ZPatchManager.CalcLen")]
    [InlineData("WUITools.Execute")]
    public void Scripts_see_no_secrets_and_no_back_doors(string expression) => Assert.Equal([null], Run("return " + expression));

    /// <summary>
    /// Each snippet has to set the global answer, at once or in a callback, because the test waits
    /// for it.
    /// </summary>
    [Theory]
    [InlineData("HttpRequest.Instance:GET('{0}', function(_, error, reply) answer = error .. reply end)")]
    [InlineData("HttpRequest.Instance:GET('file://{0}', function(_, error, reply) answer = error .. reply end)")]
    [InlineData("KilnEngine.ResourceLoader.Instance:download_remotefile('{0}', function(_, error, data) answer = error .. tostring(data) end)")]
    [InlineData("answer = tostring(pcall(zr.CommonTool.GetFileMD5, '{0}'))")]
    [InlineData("answer = tostring(pcall(function() Utils.ZipClass.GetInstance():ZipFile('{0}', 'x') end))")]
    [InlineData("answer = tostring(pcall(function() Utils.ZipClass.GetInstance():UnZipFile('a.uass', '', '{0}.out', 'x') end))")]
    [InlineData("answer = tostring(pcall(function() zr.Const.BUNDLE_FOLDER = '{0}' end))")]
    [InlineData("zr.ControlServerLogHelper.Instance:LoadImage('file://{0}', function(picture) answer = tostring(picture) end)")]
    public void Files_outside_the_games_folder_stay_closed(string code)
    {
        var file = Path.Join(Folder, "secret.txt");
        // The file is a real picture, so a nil from LoadImage cannot be blamed on its content.
        File.WriteAllBytes(file, new Texture(1, 1).EncodePng());
        var core = new SceneObject("Core");
        HttpRequest.Instance = core.AddComponent<HttpRequest>();
        core.AddComponent<ResourceLoader>();
        // A backslash would start an escape sequence in a Lua string.
        Run(string.Format(code, file.Replace('\\', '/')));
        StepUntil(() => Run("return answer")[0] != null);

        // The error text is joined with the reply, or with "nil" where missing data went through
        // tostring. "false" is the first result of pcall, and "nil" stands for no picture.
        Assert.Contains((string)Run("return answer")[0]!, new[] { "not a web address", "not a web addressnil", "false", "nil" });
    }
}
