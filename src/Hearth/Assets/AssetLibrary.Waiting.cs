namespace Hearth;

public sealed partial class AssetLibrary
{
    private int _loadsUnderWay;

    /// <summary>Whether web requests count as loading, too.</summary>
    internal bool AwaitsWeb { get; set; }

    /// <summary>Waits between two frames for all background loading, so that it takes the same number of frames on every machine.</summary>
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
