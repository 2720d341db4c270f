using System.Numerics;
using Hearth;
using Kiln;

// The open console: its command line with the history, and the log above it.
public partial class DebugUI
{
    private const int LineHeight = 25, UsualFontSize = 15;

    /// <summary>Heights above the lower edge of the layout.</summary>
    private const int CommandLineRise = 50, NewestLineRise = 79;

    /// <summary>Maximum number of characters drawn per line.</summary>
    private const int LongestLine = 400;

    private readonly List<string> _history = [];
    private int _historyIndex = -1;
    private bool _isFromHistory;
    private string _command = "";
    private bool _isOpen;
    private bool _wantsKeys;

    /// <summary>Null before the first drawing pass.</summary>
    private Gui _gui = null!;

    /// <summary>How far the log was dragged down.</summary>
    private int _scroll;
    private Vector2? _dragPoint;

    /// <summary>Size of the screen that the console is laid out for.</summary>
    public int std_h = 768, std_w;

    private GuiStyle ConsoleStyle => new(DebugColors.Green, FontSize: UsualFontSize * (int)GetHeightScale());

    /// <summary>Converts from the layout to the screen; the result is at least one line high.</summary>
    public Rect Scale(Rect rect)
    {
        var (x, y) = ((float)Application.Screen.Width / std_w, (float)Application.Screen.Height / std_h);
        return new Rect(rect.X * x, rect.Y * y, rect.Width * x, Math.Max(rect.Height * y, LineHeight));
    }

    /// <summary>How many times the layout's height fits into the screen: a whole number, 0 on a smaller screen.</summary>
    public float GetHeightScale() => Application.Screen.Height / std_h;

    public float GetWidthScale() => Application.Screen.Width / std_w;

    /// <summary>A closed console leaves Return and the arrows to the game.</summary>
    private void DrawConsole()
    {
        var toggles = _gui.TakeKey(GuiEventKind.KeyDown, KeyCode.Tab);
        if (_isOpen)
        {
            BrowseHistory();
            EditCommand();
            var submits = _gui.Button(Scale(new Rect(std_w - 170, std_h - CommandLineRise, 80, LineHeight)), "Enter") | _gui.TakeCharacter('\n');
            toggles |= _gui.Button(Scale(new Rect(std_w - 90, std_h - CommandLineRise, 80, LineHeight)), "Close");
            DrawLog();
            FollowDrag();
            if (submits)
                Submit();
        }
        else
        {
            toggles |= _gui.Button(Scale(new Rect(10, 120, 60, 35)), "<<");
        }

        if (toggles)
            _wantsKeys = _isOpen = !_isOpen;
    }

    private void BrowseHistory()
    {
        if (_history.Count == 0)
            return;

        if (_gui.TakeKey(GuiEventKind.KeyDown, KeyCode.Up))
            Recall((_historyIndex == -1 ? _history.Count : _historyIndex) - 1);
        else if (_gui.TakeKey(GuiEventKind.KeyDown, KeyCode.Down))
            Recall(_historyIndex == -1 ? _history.Count - 1 : _historyIndex + 1);
    }

    private void Recall(int index)
    {
        _historyIndex = Math.Clamp(index, 0, _history.Count - 1);
        (_command, _isFromHistory) = (_history[_historyIndex], true);
    }

    private void EditCommand()
    {
        var edited = _gui.TextField(Scale(new Rect(10, std_h - CommandLineRise, std_w - 180, LineHeight)), _command, ConsoleStyle, _wantsKeys);
        _isFromHistory &= edited.Equals(_command, StringComparison.OrdinalIgnoreCase);
        (_command, _wantsKeys) = (edited, false);
    }

    /// <summary>A line that fails stays in the command line, to be corrected.</summary>
    private void Submit()
    {
        (_wantsKeys, _scroll) = (true, 0);
        try
        {
            ProcessCommand(_command);
        }
        catch (Exception failure)
        {
            GameDebug.LogException(_command, failure);
            return;
        }

        if (!_isFromHistory)
            _history.Add(_command);
        _historyIndex = _isFromHistory ? _historyIndex + 1 : _history.Count;
        (_command, _isFromHistory) = ("", false);
    }

    private void DrawLog()
    {
        var lowest = std_h - NewestLineRise;
        var (y, top) = (lowest + _scroll, lowest + LineHeight);
        for (var line = _log.Last; line != null && y >= -5; line = line.Previous, y -= LineHeight)
        {
            if (y > lowest)
                continue;
            var text = line.Value.Length > LongestLine ? line.Value[..LongestLine] : line.Value;
            _gui.Label(Scale(new Rect(16, y, std_w - 26, LineHeight)), text.ReplaceLineEndings(" "), ConsoleStyle);
            top = y;
        }

        if (top <= lowest)
            _gui.Box(Scale(new Rect(10, top, std_w - 20, lowest + LineHeight - top)), "", ConsoleStyle, holdsPresses: true);
    }

    /// <summary>One finger, or the mouse, drags the log.</summary>
    private void FollowDrag()
    {
        Vector2? point = Application.Input.Touches is [{ IsOver: false } touch] ? touch.Position : null;
        if (point is { } now && _dragPoint is { } before)
            _scroll -= (int)(now.Y - before.Y);
        _dragPoint = point;
    }
}
