using System.Collections.Concurrent;
using System.ComponentModel;

namespace Hearth;

/// <summary>Reads a film on its own thread, a few pictures ahead, and starts again after each end.</summary>
internal sealed class FilmStream : IDisposable
{
    private const int PicturesAhead = 4;

    private readonly ConcurrentQueue<Picture> _ready = new();
    private readonly BlockingCollection<Color32[]> _free = [];
    private readonly Lock _lock = new();
    private readonly string _path;
    private FilmDecoder? _decoder;
    private bool _isDisposed;

    /// <param name="opened">Called on the reading thread when size, sound and first picture are ready.</param>
    /// <param name="failed">Called on the reading thread, with the reason, when the film cannot be read or reading has failed.</param>
    public FilmStream(string path, bool wantsSound, Action<FilmStream> opened, Action<FilmStream, string> failed)
    {
        _path = path;
        new Thread(() => Run(wantsSound, opened, failed)) { IsBackground = true, Name = "Film" }.Start();
    }

    /// <param name="Number">Index in the film, starting at 0.</param>
    public readonly record struct Picture(Color32[] Pixels, int Number);

    public (int Width, int Height) Size { get; private set; }

    public Sound? Sound { get; private set; }

    /// <summary>Gives the next picture without waiting; false while none is ready.</summary>
    public bool TryPeek(out Picture picture) => _ready.TryPeek(out picture);

    /// <summary>Frees the picture that <see cref="TryPeek"/> gave.</summary>
    public void Release()
    {
        if (_ready.TryDequeue(out var used))
            _free.Add(used.Pixels);
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isDisposed = true;
            _decoder?.Dispose();
        }
        _free.CompleteAdding();
    }

    private void Run(bool wantsSound, Action<FilmStream> opened, Action<FilmStream, string> failed)
    {
        try
        {
            if (!File.Exists(_path))
                throw new FileNotFoundException("there is no such file");
            if (wantsSound)
                Sound = Open(FilmDecoder.OpenSound).ReadSound();
            ReadPass(opened);
            while (true)
                ReadPass(null);
        }
        catch (Exception failure)
        {
            // Disposing ends the thread this way too; the player then ignores the call.
            failed(this, failure is Win32Exception ? "the program ffmpeg is not installed" : failure.Message);
        }
    }

    private void ReadPass(Action<FilmStream>? opened)
    {
        var decoder = Open(FilmDecoder.OpenPictures);
        var size = decoder.ReadSize();
        if (opened is not null)
        {
            Size = size;
            for (var i = 0; i < PicturesAhead; i++)
                _free.Add(new Color32[size.Width * size.Height]);
        }

        var pixels = _free.Take();
        if (size != Size || !decoder.ReadPicture(pixels))
            throw new InvalidDataException("its first picture is damaged");
        _ready.Enqueue(new Picture(pixels, 0));
        opened?.Invoke(this);
        for (var number = 1; decoder.ReadPicture(pixels = _free.Take()); number++)
            _ready.Enqueue(new Picture(pixels, number));
        _free.Add(pixels);
    }

    private FilmDecoder Open(Func<string, FilmDecoder> open)
    {
        lock (_lock)
        {
            ObjectDisposedException.ThrowIf(_isDisposed, this);
            _decoder?.Dispose();
            return _decoder = open(_path);
        }
    }
}
