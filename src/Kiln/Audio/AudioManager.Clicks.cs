using Hearth;

namespace zr;

/// <summary>Gives controls their click sound when they are first tapped.</summary>
public partial class AudioManager
{
    /// <param name="select_ui">The control.</param>
    /// <param name="sprite_name">The control's picture, by which the table finds the sound.</param>
    /// <param name="check_sprite_name">The check mark's picture, which is tried first.</param>
    public void OnSelectUI(Component select_ui, string sprite_name, string check_sprite_name)
    {
        var path = FindClick(check_sprite_name) ?? FindClick(sprite_name);
        if (path is null)
            return;
        var player = select_ui.SceneObject.GetOrAddComponent<UIPlaySound>();
        if (player.audioClip?.Name == Path.GetFileNameWithoutExtension(path))
            return;
        Start(LoadBound(player.SceneObject, "Assets/" + path, click =>
        {
            player.audioClip = click;
            player.ForceClick();
        }));
    }

    private static string? FindClick(string sprite) =>
        DBUISoundCommon.Instance?.GetSoundPath(sprite) is { Length: > 0 } path ? path : null;
}
