namespace Hearth;

public sealed partial class AssetLibrary
{
    private int _loadsUnderWay;

    /// <summary>Between two frames: waits for all that loads in the background, so that loading takes the same frames on every machine.</summary>
    internal void FinishLoads()
    {
        for (var wait = new SpinWait(); _loadsUnderWay > 0; wait.SpinOnce(sleep1Threshold: -1))
            Application.MainThread.RunPosted();
    }

    internal void Watch(Operation load)
    {
        _loadsUnderWay++;
        load.Completed += _ => _loadsUnderWay--;
    }
}
