/*
 * Draws the role slots and brings the rest of the window in line with the chosen one. ShowActor
 * does this after a change of choice: UpdateButtonList redraws the slots through Fill, then the
 * map is preloaded and the buttons and figure follow. The code reads _roles and _selected, so both
 * must be up to date before a call.
 */
using Hearth;
using Net;

namespace zr.ui.wui;

/// <summary>The list of roles: each slot shows a role, chosen or not, or offers to create one.</summary>
public partial class UISelectActorWindow
{
    public void UpdateButtonList()
    {
        for (var slot = 0; slot < ACTOR_MAX_NUM; slot++)
        {
            var button = FindChild(SlotName(slot));
            // With two roles, slots 2 and 3 give null here and offer creation.
            var role = _roles.ElementAtOrDefault(slot);
            FindChild(button, "Create")?.SetActive(role is null);
            FindChild(button, "Select")?.SetActive(role is not null);
            if (role is null)
                continue;
            // Both looks are filled, but only the one that matches the choice is active.
            Fill(FindChild(button, "Normal"), role, isSelectedLook: false)?.SetActive(slot != _selected);
            Fill(FindChild(button, "Selected"), role, isSelectedLook: true)?.SetActive(slot == _selected);
        }
    }

    /// <summary>
    /// Slots count from 0 and the buttons from 1, so slot 0 is "Actor1Button".
    /// </summary>
    private static string SlotName(int slot) => $"Actor{slot + 1}Button";

    /// <summary>
    /// The slot must equal _selected: the delete button and the figure follow the argument, the
    /// rest follows the field. None is allowed and clears the choice.
    /// </summary>
    private void ShowActor(int slot)
    {
        UpdateButtonList();
        if (Selected is { } role)
            PreloadScene(role.uuid);
        Show("StartButton", Selected is not null);
        SetDeleteBtnState(slot);
        SelectActor(slot);
    }

    private SceneObject? Fill(SceneObject? look, PkgPlayerBrief role, bool isSelectedLook)
    {
        FindChild<Label>(look, "NameText")?.Text = TextHelper.PlainName(NameOf(role));
        if (LoadSprite(PortraitOf(role)) is { } head)
            FindChild<Image>(look, "HeadImage")?.Sprite = head;
        // Needs at least two images, the first for the normal look and the second for the chosen
        // one.
        if (DBVocationInfo.Instance?.GetVocationInfo(role.rid, (byte)role.gender)?.vocation_little_image is [var normal, var selected, ..])
            FindChild<Image>(look, "VocationTagImage")?.Sprite = LoadSprite(isSelectedLook ? selected : normal);

        var isPeak = TransferHelper.IsPeak(role.level, out var peakLevel, role.transfer);
        FindChild(look, "PeakLevelIconImage")?.SetActive(isPeak);
        FindChild<Label>(look, "LevelText")?.Text = string.Format(TextHelper.GetConstText("LEVEL_FORMAT"), isPeak ? peakLevel : role.level);
        return look;
    }

    private static string PortraitOf(PkgPlayerBrief role) => RoleHelp.GetPlayerIconName(
        role.rid, (byte)role.gender, role.transfer, ActorHelper.GetPartInList(role.shows, DBAvatarPart.BODY_PART.HAIR));

    /// <summary>Preloads the map that the role will enter.</summary>
    private static void PreloadScene(uint uuid)
    {
        // The last entry for the role counts; without one, or with map 0, nothing is preloaded.
        if (Game.Instance.RoleEnterMapList.FindLast(pair => pair.k == uuid) is not { v: not 0 } place)
            return;
        var instance = (uint)place.v;
        // A map that is not downloaded is replaced by the born instance.
        SceneHelp.PreloadScene(SceneHelp.PostCheckInstanceIsDownloaded(instance) ? instance : SceneHelp.Instance.BornInstanceId);
    }
}
