/*
 * Keeps a hurt player supplied with drugs through requests to the server. Each Update first tries
 * to drink and, if it sent no use, checks whether to buy; _isUsingDrug and _nextPurchaseTime hold
 * back repeats while an answer is on its way. The drug to buy follows from the player's level and
 * its price from a Lua function, both refreshed by events. ResetDrugs has to run first, as it
 * loads the drug list and starts the timer.
 */
using Hearth;
using Net;

namespace zr;

/// <remarks>Drinks drugs when the player is hurt, and buys more.</remarks>
public partial class HookSettingManager
{
    private const uint DrugShop = 10;
    private const uint NormalBag = 1;

    /// <summary>Buys more when this many are left.</summary>
    private const uint FewDrugs = 2;

    /// <summary>How long to wait for the answer to a use or a purchase.</summary>
    private const float PatienceSeconds = 5;

    private const string PriceFunction = "MallDataManager_GetMoneyTypeAndPriceByGoodsId";

    private List<uint> _drugs = [];
    private Utils.Timer? _drugTimer;
    private float _drugRatio;
    private bool _isUsingDrug;
    private float _nextPurchaseTime;
    private uint _drugToBuy, _purchaseSize, _moneyType, _price;

    public void Update()
    {
        if (Game.Instance.AllSystemInited && !TryDrink())
            BuyWhenFewAreLeft();
    }

    /// <summary>Chooses the drug that suits the player's level.</summary>
    public void UpdateAutoBuyDrugGoodsId()
    {
        if (LocalPlayerManager.Instance.LocalActorAttribute is not { } player)
            return;

        var drugsBelowLevel = DBTextResource.ParseArrayUintUint(GameConstHelper.GetString("GAME_HOOK_BUY_HP_DRUG_GOODS_ID"));
        // Takes the first pair whose level is above the player's, so the pairs need ascending
        // levels: with limits 100 and 200, a player of level 100 gets the second drug. If no pair
        // fits, the earlier choice stays.
        _drugToBuy = drugsBelowLevel.Find(pair => pair.Count >= 2 && pair[0] > player.Level)?[1] ?? _drugToBuy;
        UpdateAutoBuyDrugGoodsPrice();
    }

    /// <summary>
    /// Has to follow each change of _drugToBuy, or purchases would be judged by the old drug's
    /// price.
    /// </summary>
    public void UpdateAutoBuyDrugGoodsPrice()
    {
        var scripts = LuaScriptMgr.Instance;
        var answer = scripts.CallLuaFunction_return(scripts.Lua?.Global, PriceFunction, [DrugShop, _drugToBuy], [typeof(uint), typeof(uint)]);
        if (answer is not [var moneyType, var price, ..])
            return;

        // Each value is kept on its own: one that is not a uint logs an error and leaves the
        // earlier value in place.
        Keep(moneyType, "first", ref _moneyType);
        Keep(price, "second", ref _price);

        static void Keep(object? value, string which, ref uint place)
        {
            if (value is uint number)
                place = number;
            else
                GameDebug.LogError($"{PriceFunction} {which} return is null!!!");
        }
    }

    public void UseGoods(uint goodsId, uint num)
    {
        if (num == 0)
            return;

        if (!SceneHelp.Instance.ForbidUseGoods(goodsId))
            NetClient.BaseClient.Send(new C2SGoodsUse { gid = goodsId, num = num, oid = 0 });
        else if (InstanceManager.Instance.InstanceInfo is { } instance)
            UINotice.Instance.ShowMessage(string.Format(TextHelper.GetConstText("INSTANCE_CAN_NOT_USE_GOODS"), instance.mName));
    }

    public void BuyGoods(uint mallType, uint goodsId, uint num)
    {
        if (HostLuaBridge.BagIsFull(1, GameConst.GIVE_TYPE_GOODS))
            return;

        NetClient.BaseClient.Send(new C2SShopBuy { type = mallType, gid = goodsId, num = num });
        // Gives the purchase time to reach the bag; without the wait, Update could order again in
        // the next tick while the count is still low.
        _nextPurchaseTime = Application.Clock.Time + PatienceSeconds;
    }

    public void SellGoods(ulong oid, uint num) => NetClient.BaseClient.Send(new C2SGoodsSell { oid = oid, num = num, bag_type = NormalBag });

    public void RecycleGoods(List<ulong> oids, uint type)
    {
        var request = new C2SEquipRecycle { type = type };
        request.oids.AddRange(oids);
        NetClient.BaseClient.Send(request);
    }

    private void ResetDrugs()
    {
        (_drugToBuy, _moneyType, _price, _isUsingDrug, _nextPurchaseTime) = (0, 0, 0, false, 0);
        _drugTimer?.Destroy();
        // Clears the flag even if no bag update comes, so a lost answer does not stop the drinking
        // for good. The old timer is destroyed first, so a second reset does not leave two.
        _drugTimer = new Utils.Timer(PatienceSeconds * 1000, true, float.MaxValue, (float _) => _isUsingDrug = false);
        _drugs = GameConstHelper.GetUintList("GAME_HOOK_USE_HP_DRUG_GOODS_ID");
        _purchaseSize = GameConstHelper.GetUint("GAME_HOOK_BUY_HP_DRUG_NUM");
    }

    /// <summary>Tries only the first drug in the bag that may be used here, and waits if that one cools down.</summary>
    private bool TryDrink()
    {
        // The cast keeps the fraction: 450 of 1000 gives 0.45, which is below a ratio of 0.5,
        // while exactly 0.5 does not drink. A ratio of 0 never drinks, since HP is above 0 here.
        if (_isUsingDrug || LocalPlayerManager.Instance.LocalActorAttribute is not { HP: > 0, HPMax: > 0 } player
            || (double)player.HP / player.HPMax >= _drugRatio)
            return false;

        // Find gives 0 when no drug qualifies.
        var drug = _drugs.Find(static id => !SceneHelp.Instance.ForbidUseGoods(id) && HostLuaBridge.GetGoodsNum(id, NormalBag) > 0);
        if (drug == 0 || GoodsHelper.CheckUseGoodsIsInCD(drug))
            return false;

        UseGoods(drug, 1);
        return _isUsingDrug = true;
    }

    private void BuyWhenFewAreLeft()
    {
        // The cost is computed as ulong because two uints can overflow: 100000 * 50000 is
        // 5000000000, above the uint limit of 4294967295.
        if (AutoBuyDrug && Application.Clock.Time >= _nextPurchaseTime && _drugToBuy != 0
            && HostLuaBridge.GetGoodsNum(_drugToBuy, NormalBag) <= FewDrugs
            && LocalPlayerManager.Instance.GetMoneyByConst(_moneyType) >= (ulong)_price * _purchaseSize)
        {
            BuyGoods(DrugShop, _drugToBuy, _purchaseSize);
        }
    }

    /// <summary>
    /// Takes any update of the bag as the answer to a use.
    /// </summary>
    private void OnBagUpdate(CEventBaseArgs? args) => _isUsingDrug = false;

    private void OnSwitchInstance(CEventBaseArgs? args) => UpdateAutoBuyDrugGoodsId();

    private void OnMallRecvShopGoods(CEventBaseArgs? args)
    {
        if (DBTextResource.ParseUI(args?.arg?.ToString()) == DrugShop)
            UpdateAutoBuyDrugGoodsPrice();
    }
}
