/*
 * Lets the player pick a vocation from the line-up and then a gender, and starts the chosen role's
 * show in the scene. InitChoice has to run first, because it fills the tables of vocations and
 * gender buttons; ShowLineUp then clears the choice. A press on a vocation goes through
 * OnClickActorBtn, OfferGenders and PresentRole, which hides the description until
 * OnUpdateRightInfo brings it back. The chosen _vocation, _gender and _info are shared with the
 * creation and editing steps.
 */
using System.Collections;
using Hearth;

namespace zr.ui.wui;

/// <summary>The first step: choosing vocation and gender.</summary>
public partial class UICreateActorWindow
{
    /// <summary>Seconds for the line-up's camera to reach its place.</summary>
    private const float CameraSeconds = 0.1f;

    /// <summary>
    /// The keys are the configured vocations, closed ones included; a vocation without a key counts
    /// as closed.
    /// </summary>
    private readonly Dictionary<uint, bool> _isOpen = [];
    private readonly Dictionary<byte, SceneObject> _genderButtons = [];

    /// <summary>The gender to show first for each vocation, beginning with vocation 1. The player's last choice replaces the table's.</summary>
    private List<uint> _defaultGenders = [];

    /// <summary>
    /// 0 while the line-up is shown and no vocation is chosen.
    /// </summary>
    private uint _vocation;
    private byte _gender;
    private VocationInfo? _info;

    public void OnClickActorBtn(uint vocation)
    {
        if (!_isOpen.GetValueOrDefault(vocation))
        {
            UINotice.Tip("NEW_JOB_OPEN_TIPS");
            return;
        }

        MarkVocation(vocation);
        if (vocation == _vocation)
            return;
        // This also ends the automatic choice, which could otherwise replace the player's vocation
        // a little later.
        StopCountdowns();
        Show("MidNodes", false);
        _vocation = vocation;
        OfferGenders();
        PresentRole();
        Show("RightButtom", true);
        Show("Right", true);
        Show("PleaseExpetatPanel", false);
    }

    /// <summary>
    /// OfferGenders passes true for byVocation. The role is not presented here then, because
    /// OnClickActorBtn does so afterwards and the show would start twice.
    /// </summary>
    public void OnClickGenderBtn(byte gender, bool byVocation)
    {
        // Without a vocation, the buttons belong to a panel that is sliding away.
        if (gender == _gender || _vocation == 0)
            return;
        _gender = gender;
        // The list starts at vocation 1, so vocation 3 uses index 2. For a vocation beyond its end
        // the choice is not remembered.
        if (_vocation <= _defaultGenders.Count)
            _defaultGenders[(int)_vocation - 1] = gender;
        RequestRoleName();
        foreach (var (own, button) in _genderButtons)
            FindChild(button, "Select")?.SetActive(own == gender);
        StopCountdowns();
        if (!byVocation)
            PresentRole();
    }

    private void InitChoice()
    {
        var genders = FindChild(FindChild("RightButtom"), "Gender")!.Transform;
        // Genders count from 1 and children from 0: with two children, child 0 becomes gender 1
        // and child 1 becomes gender 2.
        foreach (var gender in Enumerable.Range(1, genders.ChildCount).Select(number => (byte)number))
        {
            _genderButtons[gender] = genders.GetChild(gender - 1).SceneObject;
            _genderButtons[gender].GetComponent<Button>()?.Clicked.Add(() => OnClickGenderBtn(gender, byVocation: false));
        }

        foreach (var row in DBTextResource.ParseArrayUintUint(GameConstHelper.GetString("GAME_OPEN_VOCATION_IDS")))
        {
            // A row needs two numbers, or it is skipped. A row of 2 and 0 still gives vocation 2
            // its buttons, but pressing them only shows the notice.
            if (row is not [var vocation, var open, ..])
                continue;
            _isOpen[vocation] = open != 0;
            OnClick($"VocationButton{vocation}", () => OnClickActorBtn(vocation));
            OnClick($"VocationSceneBtn{vocation}", () => OnClickActorBtn(vocation));
        }
    }

    private void ShowLineUp()
    {
        (_vocation, _gender, _info, _figure) = (0, 0, null, null);
        MarkVocation(0);
        MarkPage(null);
        Show("MidNodes", true);
        Stage?.SetCameraFar(true);
        Run(InitVocationBtns());
        DefaultSelectVocation();
    }

    /// <summary>Places each vocation's button over its figure.</summary>
    private IEnumerator InitVocationBtns()
    {
        yield return new WaitForSeconds(CameraSeconds);
        foreach (var vocation in _isOpen.Keys)
        {
            // The window may have been closed during the wait.
            if (!mUIObject.IsAlive() || FindChild($"VocationSceneBtn{vocation}") is not { } button)
                continue;
            // Once a vocation is chosen the line-up is over, so the button is shown without being
            // moved.
            if (_vocation == 0 && SceneObject.Find($"SceneToolNode/ActorPos_{vocation}") is { } anchor)
                UICreateActorTools.LayOver(button.Transform, anchor.Transform.Position);
            button.SetActive(true);
        }
    }

    private void MarkVocation(uint chosen)
    {
        foreach (var vocation in _isOpen.Keys)
            FindChild(FindChild($"VocationButton{vocation}"), "CheckMask")?.SetActive(vocation == chosen);
    }

    /// <summary>Shows the genders that the vocation offers, and selects the usual one if it is among them.</summary>
    private void OfferGenders()
    {
        if (CreateActorScene.OfferedGenders.ElementAtOrDefault((int)_vocation - 1) is not { } offered)
            return;
        foreach (var (gender, button) in _genderButtons)
            button.SetActive(offered.Contains(gender));
        // A vocation that the list does not reach gets gender 1.
        var usual = _vocation <= _defaultGenders.Count ? _defaultGenders[(int)_vocation - 1] : 1;
        // If this gender is already selected, the call returns at once and requests no new name.
        if (offered.Contains(usual))
            OnClickGenderBtn((byte)usual, byVocation: true);
    }

    /// <summary>Starts the role's show, and hides the description until the show is over.</summary>
    private void PresentRole()
    {
        // Without a row for this pair _info becomes null: the description keeps its earlier
        // content, and the editor has no icons to offer.
        _info = DBVocationInfo.Instance?.GetVocationInfo(_vocation, _gender);
        RefreshDescription();
        if (CreateActorScene.Instance is not { } scene)
            return;
        Show("RightInfoPanel", false);
        Show("RightTop", false);
        scene.SelectActorByVocationAndGender(_vocation, _gender);
    }

    private void RefreshDescription()
    {
        if (_info is null)
            return;
        var description = FindChild("VocationDesc");
        FindChild<Image>(description, "VocationTagImage")?.Sprite = LoadSprite(_info.vocation_big_image);
        // A window may show the name as a picture, or as a text that follows the language.
        FindChild<Image>(description, "VocationTextImage")?.Sprite = LoadSprite(_info.vocation_text_image);
        FindChild<Label>(description, "VocationName")?.Text = _info.name;
        FindChild<Label>(description, "Des_1")?.Text = _info.des1;
        FindChild<Label>(description, "Des_2")?.Text = _info.des2;
    }

    private void OnUpdateRightInfo(CEventBaseArgs? args)
    {
        // Outside a show the event changes nothing, and no countdown starts.
        if (CreateActorScene.Instance is not { IsPlayingShow: true })
            return;
        Show("RightInfoPanel", true);
        Show("RightTop", true);
        PlayInfoClip(InfoComesClip);
        // Started only here, so that the time of the show is not taken from the player's time to
        // decide.
        CountDownToSecondStep();
    }
}
