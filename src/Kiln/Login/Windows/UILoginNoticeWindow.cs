/*
 * Fills two lists with copies of templates: one entry for each notice, and one item for each
 * section of the selected notice. ResetUI takes the notices from ShowParam, builds the entries and
 * selects the first. A click on an entry changes _selectedIndex and calls UpdateSelects, which
 * moves the check mark and has UpdateContent rebuild the sections. Copies are reused, so whatever
 * an earlier use left on them must be overwritten or removed.
 */
using Hearth;

namespace zr.ui.wui;

/// <summary>Shows the notices: the list on one side, the sections of the chosen notice on the other.</summary>
public class UILoginNoticeWindow : UIBaseWindow
{
    private const string ItemTemplate = "TEMPLATE_LOGIN_NOTICE_ITEM";
    private const string ContentTemplate = "TEMPLATE_LOGIN_NOTICE_CONTENT";

    /// <summary>Seconds for which unused copies are kept.</summary>
    private const float ReleaseTime = 10;

    private Button _okButton = null!;
    private Button _joinGroupButton = null!;
    private Transform _itemParent = null!;
    private Transform _contentParent = null!;
    private LoginNoticeData _data = new();
    private LoginNoticeItemInfo? _selected;
    private int _selectedIndex;

    public override void InitUI()
    {
        base.InitUI();
        _okButton = FindChild<Button>("BtnOk")!;
        _joinGroupButton = FindChild<Button>("BtnJoinGroup")!;
        _okButton.Clicked.Add(OnClickOk);
        _joinGroupButton.Clicked.Add(OnClickJoinGroup);
        _itemParent = TakeTemplate("ItemTemplate", ItemTemplate);
        _contentParent = TakeTemplate("ContentTemplate", ContentTemplate);
    }

    public override void ResetUI()
    {
        base.ResetUI();
        UIManager.Instance.HideWaitScreen();
        // Without a fitting parameter the window opens with new, default data instead of failing.
        _data = ShowParam is [LoginNoticeData data, ..] ? data : new LoginNoticeData();
        // Entries from the last opening would otherwise stay in the list beside the new ones.
        FreeTemplateInstance(ItemTemplate);
        var hasNotices = _data.allNotice.Count > 0;
        _itemParent.SceneObject.SetActive(hasNotices);
        _contentParent.SceneObject.SetActive(hasNotices);
        if (!hasNotices)
        {
            // Return before UpdateSelects, which reads the notice at _selectedIndex and would
            // throw on an empty list.
            _joinGroupButton.SceneObject.SetActive(false);
            return;
        }

        for (var i = 0; i < _data.allNotice.Count; i++)
            AddEntry(_data.allNotice[i], i);
        _selectedIndex = 0;
        UpdateSelects();
    }

    public override void UnInitUI()
    {
        base.UnInitUI();
        _okButton.Clicked.RemoveAll();
        _joinGroupButton.Clicked.RemoveAll();
    }

    public void OnClickOk() => UIManager.Instance.CloseWindow(mWndName);

    public void OnClickJoinGroup()
    {
        // The bridge returns false if the group could not be opened, and the tip is shown.
        // UpdateContent hides the button for notices without a group number.
        if (_selected?.group_num is { } group && !PQOSManager.getOSBridge().joinQQGroup(group))
            UINotice.Tip("NOT_INSTALL_QQ_CLIENT");
    }

    public void UpdateSelects()
    {
        // Relies on AddEntry having stored each entry's object in its notice.
        for (var i = 0; i < _data.allNotice.Count; i++)
            FindChild(_data.allNotice[i].gameobj, "CheckMark")?.SetActive(i == _selectedIndex);
        UpdateContent(_data.allNotice[_selectedIndex]);
    }

    public void UpdateContent(LoginNoticeItemInfo itemInfo)
    {
        _selected = itemInfo;
        FreeTemplateInstance(ContentTemplate);
        foreach (var section in itemInfo.noticeContents)
            AddSection(section);
        // Goes back to the top, since the player may have scrolled down in the previous notice. X
        // is kept.
        _contentParent.LocalPosition = _contentParent.LocalPosition with { Y = 0 };
        _joinGroupButton.SceneObject.SetActive(!string.IsNullOrEmpty(itemInfo.group_num));
    }

    /// <returns>The parent for copies of the template.</returns>
    private Transform TakeTemplate(string child, string name)
    {
        var template = FindChild(child)!;
        AddTemplate(name, template, ReleaseTime);
        // The template itself must not appear among its copies, which are placed under the same
        // parent.
        template.SetActive(false);
        return template.Transform.Parent!;
    }

    private void AddEntry(LoginNoticeItemInfo notice, int index)
    {
        if (GetTemplateInstance(ItemTemplate, _itemParent, true) is not { } entry)
            return;

        // Lets UpdateSelects find the entry again to set its check mark.
        notice.gameobj = entry;
        FindChild<Label>(entry, "Text")!.Text = notice.GetMainTitle()?.title ?? "";
        FindChild(entry, "NewTag")?.SetActive(notice.isNew);
        // A notice of any type other than 1 or 2 shows neither tag.
        FindChild(entry, "Tag_1")?.SetActive(notice.type == 1);
        FindChild(entry, "Tag_2")?.SetActive(notice.type == 2);
        var button = entry.GetComponent<Button>()!;
        // A reused entry still carries its old handler, which would select the index it had
        // before.
        button.Clicked.RemoveAll();
        button.Clicked.Add(() =>
        {
            // Each call of AddEntry has its own index, so each button keeps the position of its
            // own notice.
            _selectedIndex = index;
            UpdateSelects();
        });
    }

    private void AddSection(LoginNoticeContent section)
    {
        if (GetTemplateInstance(ContentTemplate, _contentParent, true) is not { } item)
            return;

        var (small, big) = (FindChild(item, "TitleSmall"), FindChild(item, "TitleBig"));
        small?.SetActive(!section.isMainTitle);
        big?.SetActive(section.isMainTitle);
        // The two title styles name their labels differently, so the lookup must follow the style
        // switched on above.
        var title = section.isMainTitle ? FindChild<Label>(big, "TxtTitle") : FindChild<Label>(small, "Text");
        title!.Text = UtilHtml.HtmlToText(section.title);
        var content = FindChild<Label>(item, "TxtContent")!;
        content.Text = UtilHtml.HtmlToText(section.content);
        if (content is HrefText links)
        {
            links.onHrefClick.RemoveAll();
            // The address can arrive in quotation marks, which must go before the page is opened.
            links.onHrefClick.Add(static address => UIWidgetHelp.OpenPage(address.Trim('"')));
        }

        // Must come after the text is set, because the size depends on it.
        item.GetComponent<ContentSizeFitterByText>()?.ResetSize();
    }
}
