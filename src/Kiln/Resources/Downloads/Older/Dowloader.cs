using System.Collections;
using Hearth;

namespace KilnFirstPass;

/// <summary>An address and the file that takes what is there.</summary>
public sealed record DownloadInf(string Url, string Path);

/// <param name="total">Kilobytes so far.</param>
/// <param name="speed">Kilobytes a second.</param>
public delegate void download_process(float total, float speed);

/// <summary>Fetches a queue of files over several lanes; an earlier way that the present start does not use.</summary>
public sealed class Dowloader
{
    public bool HasError { get; private set; }

    /// <summary>Ends when the queue is empty or a file has failed; what has not come is in the queue again.</summary>
    public IEnumerator download_files(Queue<DownloadInf> queue, int lanes, download_process? callback, Component component)
    {
        HasError = false;
        var running = Enumerable.Range(0, lanes).Select(_ => new DownloadQueue(queue)).ToList();
        running.ForEach(lane => lane.start(component));
        while (running.Exists(static lane => !lane.is_finished()))
        {
            yield return new WaitForSeconds(1);
            if (running.Exists(static lane => lane.HasError))
            {
                HasError = true;
                running.ForEach(static lane => lane.stop());
            }
            callback?.Invoke(running.Sum(static lane => lane.Kilobytes), running.Sum(static lane => lane.download_speed));
        }
    }
}

/// <summary>One lane: takes the next file of a shared queue when its last one is done.</summary>
public sealed class DownloadQueue(Queue<DownloadInf> queue)
{
    private bool _isStopped;
    private bool _isRunning;
    private float _start;
    private float _end;

    public int Kilobytes { get; private set; }

    public bool HasError { get; private set; }

    /// <summary>Kilobytes a second.</summary>
    public float download_speed => _end == _start ? 0 : Kilobytes / (_end - _start);

    public void start(Component component)
    {
        _isRunning = true;
        _start = _end = Application.Clock.Time;
        component.StartRoutine(Run());
    }

    public void stop() => _isStopped = true;

    public bool is_finished() => !_isRunning;

    private IEnumerator Run()
    {
        while (!_isStopped && !HasError && queue.TryDequeue(out var next))
        {
            using var request = WebRequest.Get(next.Url);
            while (!request.Done && !_isStopped)
                yield return null;
            if (request.Done && request.Error is null)
            {
                Kiln.SafeFile.WriteAllBytes(next.Path, request.Bytes);
                Kilobytes += request.Bytes.Length / 1024;
                _end = Application.Clock.Time;
                continue;
            }
            queue.Enqueue(next);
            if (_isStopped)
                break;
            GameDebug.LogError($"error dowload  {next.Url} because {request.Error}");
            HasError = true;
        }
        _isRunning = false;
    }
}
