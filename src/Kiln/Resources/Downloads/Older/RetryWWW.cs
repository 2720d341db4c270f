using System.Collections;
using Hearth;

namespace KilnFirstPass;

/// <summary>One request that the player can repeat from a message box; an earlier way that the present start does not use.</summary>
public sealed class RetryWWW
{
    private WebRequest? _request;
    private string _url = "";
    private MessageBoxUI? _box;
    private Component? _host;

    public bool IsFinished { get; private set; }

    /// <summary>Ends when the reply is there.</summary>
    public IEnumerator download(string url, MessageBoxUI box, Component component)
    {
        (_url, _box, _host, IsFinished) = (url, box, component, false);
        yield return Ask();
        while (!IsFinished)
            yield return null;
    }

    /// <summary>For the box's button.</summary>
    public void retry()
    {
        _box?.Close();
        _host?.StartRoutine(Ask());
    }

    public void destroy() => _request?.Dispose();

    private IEnumerator Ask()
    {
        var request = _request = WebRequest.Get(_url);
        yield return request;
        IsFinished = request.Error is null;
        if (IsFinished)
            yield break;
        GameDebug.LogError(request.Error!);
        request.Dispose();
    }
}
