using Hearth;
using zr.ui.wui;

/// <summary>Packets and bombs rain down in columns. A tapped packet scores; a tapped bomb stops all tapping for a while.</summary>
public partial class RainGame : Behaviour
{
    /// <summary>The engine's preference that holds the score.</summary>
    public const string GameKey = "MiniRainGame";

    [Stored] public Sprite? BigImage;
    [Stored] public Sprite? SmallImage;
    [Stored] public Sprite? GlueImage;
    [Stored] public Label? GlueTipsText;

    /// <summary>Shown after a bomb, with a placeholder for the seconds left.</summary>
    [Stored] public string GlueTips = "不小心点到炸弹，{0}秒后方可继续抢铜钱";

    [Stored] public Button? StartButton;
    [Stored] public int BigAddScore = 2;
    [Stored] public int SmallAddScore = 1;
    [Stored] public int MaxScore = 10000;
    [Stored] public Sound? GlueAudio;
    [Stored] public Sound? PackedAudio;

    /// <summary>Seconds of a fall, of the pause after a bomb, of a wave, and of the calm after it.</summary>
    [Stored] public int DROP_TIME = 7, GLUE_TIME = 5, WAVE_TIME = 60, WAVE_INTERVAL;

    [Stored] public int COLUMN_NUM = 8;

    private SceneObject? _view;
    private Label? _scoreText;
    private bool _isReady;
    private bool _isRunning;
    private int _score;

    /// <summary>Real time until which taps do not count.</summary>
    private float _stuckUntil;

    private static float Now => Application.Clock.RealTime;

    /// <summary>Whether the start button was pressed.</summary>
    public bool IsReady() => _isReady;

    public int GetScore() => _score;

    public void Run()
    {
        _isRunning = true;
        StartWave();
        _view?.SetActive(true);
    }

    /// <summary>Does not stop the rain, which lasts until its screen is gone.</summary>
    public void EndGame() => GameDebug.Log("EndGame clear Rain score ");

    public void SetImage(Image image, string name) => image.Sprite = GetComponent<CanvasInfo>()?.LoadSprite(name);

    protected override void OnStart()
    {
        _view = UIHelper.FindChild(Transform, "Play");
        _scoreText = UIHelper.FindChild(Transform, "NumText")?.GetComponent<Label>();
        _itemTemplate = UIHelper.FindChild(Transform, "ItemObj");
        _size = Transform.Rect!.Rect.Size;
        for (var i = 0; i < COLUMN_NUM; i++)
            _columns.Add(new ColumnData { posX = _size.X / COLUMN_NUM * (i + 0.5f) });

        GlueTipsText?.SceneObject.SetActive(false);
        StartButton?.SceneObject.SetActive(true);
        StartButton?.Clicked.Add(GetReady);
        _view?.SetActive(_isRunning);
        SetScore(Application.Preferences.GetInt(GameKey));
    }

    protected override void OnUpdate()
    {
        if (_isRunning)
            AdvanceWave();
    }

    private void GetReady()
    {
        _size = Transform.Rect!.Rect.Size;
        StartButton!.SceneObject.SetActive(false);
        _isReady = true;
    }

    private void OnTapped(DropItem item)
    {
        if (Now < _stuckUntil)
        {
            // Switched off and on to restart its animation.
            GlueTipsText?.Text = string.Format(GlueTips, (int)MathF.Ceiling(_stuckUntil - Now));
            GlueTipsText?.SceneObject.SetActive(false);
            GlueTipsText?.SceneObject.SetActive(true);
            return;
        }

        var isBomb = item.type == DropType.GLUE_PACKED;
        if (isBomb)
            _stuckUntil = Now + GLUE_TIME;
        else
            SetScore(_score + (item.type == DropType.BIG_PACKED ? BigAddScore : SmallAddScore));
        Application.Preferences.SetInt(GameKey, _score);
        GetComponent<AudioSource>()?.PlayOnce(isBomb ? GlueAudio : PackedAudio);
        Burst(item);
    }

    private void SetScore(int score)
    {
        _score = Math.Min(score, MaxScore);
        _scoreText?.Text = "X" + _score;
    }
}
