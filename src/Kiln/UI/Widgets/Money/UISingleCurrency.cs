/*
 * Shows how much the local player has of one kind of money, as a shortened number beside its icon.
 * OnStart, a changed MoneyType and the money event lead to UpdateUI, which reads the balance
 * afresh instead of keeping a copy. The event subscription made in OnCreated has to be undone in
 * OnDestroyed, or the event would still call a destroyed widget.
 */
using Hearth;

namespace zr.ui.wui;

/// <summary>An amount of money with its icon, and a button to get more.</summary>
[ScriptVisible]
public class UISingleCurrency : Behaviour
{
    [Stored] public CanvasInfo? mCanvasInfo;
    [Stored] public Button? mAddBtn;
    [Stored] public Image? mIconImage;
    [Stored] public Label? mValueText;

    /// <summary>Below 1 nothing is shown.</summary>
    [Stored] public int mMoneyType;
    [Stored] public uint mDecimalPlaces = 1;

    public int MoneyType
    {
        get => mMoneyType;
        set
        {
            // An equal value skips the refresh. Code that writes mMoneyType directly has to call
            // UpdateUI itself.
            if (value == mMoneyType)
                return;
            mMoneyType = value;
            UpdateUI();
        }
    }

    public void UpdateUI()
    {
        // Hiding switches off the whole object but keeps the subscription, so a later type of 1 or
        // more shows it again.
        SceneObjectHelper.SetActive(SceneObject, mMoneyType > 0);
        if (mMoneyType <= 0)
            return;
        var player = LocalPlayerManager.Instance;
        if (mValueText.IsAlive())
            mValueText.Text = UIWidgetHelp.GetLargeNumberString3(player.GetMoneyByConst((uint)mMoneyType), mDecimalPlaces);
        if (mIconImage.IsAlive() && mCanvasInfo.IsAlive())
            mIconImage.Sprite = mCanvasInfo.LoadSprite(LocalPlayerManager.GetMoneySpriteName(mMoneyType));
    }

    protected override void OnCreated()
    {
        mAddBtn?.Clicked.Add(OnClickAddBtn);
        ClientEventMgr.Instance.SubscribeClientEvent(ClientEvent.CE_MONEY_UPDATE, OnMoneyUpdate);
    }

    protected override void OnStart() => UpdateUI();

    protected override void OnDestroyed()
    {
        if (mAddBtn.IsAlive())
            mAddBtn.Clicked.RemoveAll();
        ClientEventMgr.Instance.UnsubscribeClientEvent(ClientEvent.CE_MONEY_UPDATE, OnMoneyUpdate);
    }

    private void OnClickAddBtn() => UICurrencyWindow.GoToSource(mMoneyType);

    private void OnMoneyUpdate(CEventBaseArgs? args) => UpdateUI();
}
