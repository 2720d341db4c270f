using System.Collections;
using Hearth;

namespace Kiln.Desktop;

/// <summary>Saves a picture of the program's own frame after some seconds, then ends the program.</summary>
internal sealed class PictureOnRequest : Behaviour
{
    public static void Add(string file, float seconds)
    {
        var owner = new SceneObject("Picture") { KeptAcrossScenes = true };
        owner.AddComponent<PictureOnRequest>().StartRoutine(Take(file, seconds));
    }

    private static IEnumerator Take(string file, float seconds)
    {
        while (Application.Clock.RealTime < seconds)
            yield return null;
        yield return Wait.EndOfFrame;
        File.WriteAllBytes(file, Application.Rendering.Capture().EncodePng());
        Application.Quit();
    }
}
