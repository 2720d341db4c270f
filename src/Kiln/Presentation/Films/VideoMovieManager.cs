/*
 * Controls one looping film through InitVideo, Play and EndPlay, in that order. InitVideo builds
 * the player from a built-in template and starts preparing it, so Play may come too early; it then
 * leaves a flag, and the Prepared handler calls Play again. EndPlay, also wired to the skip
 * button, stops and hides the player but keeps it, so Play can follow without another InitVideo.
 */
using System.Numerics;
using Hearth;
using zr.ui.wui;

namespace zr;

/// <summary>Plays the film that the Korean edition can show while the update downloads.</summary>
public class VideoMovieManager : Singleton<VideoMovieManager>
{
    private static readonly Vector2 _usualSize = new(1334, 750);

    private VideoPlayer? _player;
    private Button? _touchButton;
    private Button? _exitButton;
    /// <summary>
    /// Only EndPlay clears this, so until then InitVideo refuses to replace the player.
    /// </summary>
    private bool _isPlaying;
    private bool _playsWhenPrepared;

    /// <summary>Empties the container and creates a hidden player in it.</summary>
    /// <returns>False while the film plays, or if no player could be created.</returns>
    public bool InitVideo(Transform? container)
    {
        GameDebug.Log("VideoMovieManager.StartVideo");
        if (_isPlaying || !container.IsAlive())
            return false;

        while (container.ChildCount > 0)
        {
            var child = container.GetChild(0);
            // Detaching lowers ChildCount at once, so the loop ends whether or not Destroy acts
            // immediately.
            child.SetParent(null);
            EngineObject.Destroy(child.SceneObject);
        }

        // Drops a start requested for the previous player, which would otherwise start the new one
        // once prepared.
        _playsWhenPrepared = false;
        _player = CreatePlayer(container);
        ShowPlayer(false);
        return _player is not null;
    }

    public bool IsReady() => _player.IsAlive() && _player.IsPrepared;

    /// <summary>Starts at once, or as soon as the film is prepared.</summary>
    public void Play()
    {
        if (!_player.IsAlive())
            return;
        _touchButton.SetShown(true);
        ShowPlayer(true);
        if (!_player.IsPrepared)
        {
            _playsWhenPrepared = true;
            Prepare(_player);
            return;
        }

        _player.Play();
        Resize(_player.Transform.Rect, _player.Transform.Parent?.Rect, _player);
        _isPlaying = true;
    }

    /// <summary>Also cancels a start that waits for the film to be prepared.</summary>
    public void EndPlay()
    {
        GameDebug.Log("VideoMovieManager.EndPlay");
        // A start that still waits counts as well, since Play has already shown the player and the
        // touch button.
        if (!_isPlaying && !_playsWhenPrepared)
            return;

        _isPlaying = _playsWhenPrepared = false;
        if (_player.IsAlive())
            _player.Stop();
        ShowPlayer(false);
        _touchButton.SetShown(false);
        _exitButton.SetShown(false);
    }

    private static void Prepare(VideoPlayer player)
    {
        (player.Loop, player.Stretch, player.PlayOnCreation) = (true, true, false);
        player.Prepare();
    }

    /// <summary>Fits the film to the available area, keeping its proportions.</summary>
    private static void Resize(RectTransform? target, RectTransform? fullScreenRec, VideoPlayer player)
    {
        if (target is null || fullScreenRec is null)
            return;
        var (room, film) = (fullScreenRec.Rect.Size, player.ClipSize ?? _usualSize);
        // The smaller ratio makes both sides fit: a 2000 x 1000 film in a 1000 x 1000 room is
        // scaled by 0.5 to 1000 x 500. A film size that is not positive would break the division,
        // so the film then fills the room.
        target.SizeDelta = film is { X: > 0, Y: > 0 } ? film * Math.Min(room.X / film.X, room.Y / film.Y) : room;
    }

    private static Button? WireButton(SceneObject root, string name, Action clicked)
    {
        var button = UIHelper.FindChild(root, name)?.GetComponent<Button>();
        button?.Clicked.RemoveAll();
        button?.Clicked.Add(clicked);
        button.SetShown(false);
        return button;
    }

    private VideoPlayer? CreatePlayer(Transform container)
    {
        // Other regions get no player, so InitVideo returns false and Play does nothing.
        if (Const.Region != RegionType.KOREA)
            return null;
        if (Application.Assets.LoadBuiltIn<SceneObject>("VideoMovie/VideoPlayer") is not { } template)
        {
            GameDebug.Log("VideoPlayer load fail");
            return null;
        }

        var root = EngineObject.Clone(template);
        root.SetActive(true);
        root.StandBelow(container);
        root.Transform.Rect?.SizeDelta = Vector2.Zero;
        // A touch on the film shows or hides the skip button. The field is read at the click, so
        // it may be assigned after this line.
        _touchButton = WireButton(root, "TouchButton", () => _exitButton.SetShown(_exitButton?.SceneObject.ActiveSelf == false));
        _exitButton = WireButton(root, "SkipButton", EndPlay);
        if (root.GetComponentInChildren<VideoPlayer>() is not { } player)
            return null;

        player.Stop();
        player.Url = Path.Join(Application.Folders.Packaged, "loading_movie.mp4");
        player.AudioTarget = root.GetComponentInChildren<AudioSource>();
        player.Prepared += _ =>
        {
            // InitVideo prepares the film too, so being prepared must not start it unless Play has
            // asked for that.
            if (_playsWhenPrepared)
                Play();
        };
        Prepare(player);
        return player;
    }

    private void ShowPlayer(bool shown)
    {
        // Switches the player's parent, so whatever else lies below that parent appears and
        // disappears with the film.
        if (_player.IsAlive())
            _player.Transform.Parent.SetShown(shown);
    }
}
