using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <remarks>The figure that gives the advice, and its voice.</remarks>
public partial class UIGuideWindow
{
    /// <summary>The sound of each voice line that has been started on this map.</summary>
    private readonly Dictionary<uint, uint> _playingVoices = [];

    private SceneObject? _previewCamera;
    private UIPreviewTexture? _preview;
    private RawImage? _figureImage;
    private Label? _figureDesc;
    private UnitID? _figureId;
    private string _animation = "";

    private Actor? Figure => _figureId is { } id ? ActorManager.Instance?.GetActor(id) : null;

    /// <summary>Makes the figure unless it exists; it stays until the window closes.</summary>
    /// <param name="animationName">Played once; empty for none.</param>
    public void PrepareModel(string? animationName)
    {
        _animation = animationName ?? "";
        if (_figureId is null)
            _figureId = ClientModel.CreateClientModelByActorIdForLua(GameConstHelper.GetUint("GAME_GUIDE_MODEL"), OnFigureLoaded, isUIModel: true);
        else if (Figure is { } figure)
            Animate(figure);
    }

    private void FindFigureParts()
    {
        _previewCamera = FindChild("PreviewCamera");
        _preview = _previewCamera?.GetComponent<UIPreviewTexture>();
        _figureImage = FindChild<RawImage>("GuideModel");
        _figureDesc = FindChild<Label>(_figureImage?.SceneObject, "ModelDesc");
    }

    private void OnFigureLoaded(Actor figure)
    {
        // The step may already be over.
        if (figure != Figure)
            return;
        if (!IsShow)
        {
            DestroyFigure();
            return;
        }
        Animate(figure);
        _preview?.SetSceneObject(figure.GetModelParent());
        _preview?.EnableRotate(false);
    }

    private void Animate(Actor figure)
    {
        if (_animation.Length == 0)
            return;
        figure.CrossFade(_animation);
        MainGame.HeartBehavior?.StartRoutine(RestAfter(figure, figure.GetAnimationLength(_animation)));
    }

    private IEnumerator RestAfter(Actor figure, float seconds)
    {
        yield return new WaitForSeconds(seconds);

        if (Figure == figure)
            figure.CrossFade("idle");
    }

    private void DestroyFigure()
    {
        if (_figureId is not null)
            ActorManager.Instance?.DestroyActor(_figureId);
        _figureId = null;
        if (!_preview.IsAlive())
            return;
        _preview.Destroy();
        _preview.ReleaseTemporaryRenderTexture();
        // Without a texture, the image would be white until the next figure has loaded.
        _figureImage?.Enabled = false;
    }

    private void PlayVoice(uint voiceId)
    {
        var audio = AudioManager.Instance;
        if (voiceId == 0 || _playingVoices.TryGetValue(voiceId, out var sound) && audio.CheckSFXValid(sound))
            return;
        if (DBManager.Instance.GetDB<DBVoice>()?.GetVoicePath(voiceId) is { Length: > 0 } path)
            _playingVoices[voiceId] = audio.PlayBattleSFX("Assets/Res/" + path, SoundType.Voice);
    }
}
