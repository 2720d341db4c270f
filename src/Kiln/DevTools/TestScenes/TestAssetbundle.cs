using System.Collections;
using Hearth;
using Kiln.Protocol;

/// <summary>Puts the template of a bundle into the scene; the developer's settings name the file.</summary>
public class TestAssetbundle : Behaviour
{
    protected override void OnStart()
    {
        if (KilnSettings.Current.Developer.TestBundleFile is { Length: > 0 } file)
            StartRoutine(Load(Path.GetFullPath(file)));
    }

    private static IEnumerator Load(string file)
    {
        using var request = WebRequest.Get($"file:///{file.TrimStart('/')}");
        yield return request;
        if (request.OpenBundle()?.Load<SceneObject>() is { } template)
            Clone(template);
        else
            Log.Error($"no template in {file}: {request.Error}");
    }
}
