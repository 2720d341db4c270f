/*
 * Turns a click on an offered item into a purchase request for the platform. Pay first asks
 * IsApproachLImit whether the limits for minors allow it, then finds the store product by price,
 * and passes the JSON built by RequestFor to the bridge. Two prices are in play: the limits are
 * checked against diamonds divided by a rate (PricesOf), while the store is sent RmbLow. Nothing
 * is recorded here; the counts change when a server message reaches OnBought.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace zr;

/// <summary>Purchases: the limits for minors, and the request to the platform's store.</summary>
public partial class ChargeManager
{
    private const string LimitTable = "data_anti_addiction";

    /// <summary>The store of this app also wants the diamonds under another name.</summary>
    private const int AppWithCurrencyNum = 529;

    /// <summary>
    /// Picks the name of a game constant by region and looks the currency up under it at each
    /// request.
    /// </summary>
    private static string Currency => GameConstHelper.GetString(Const.Region switch
    {
        RegionType.KOREA => "GAME_PAYMENT_CURRENCY_KR",
        RegionType.HKTW or RegionType.SEASIA => "GAME_PAYMENT_CURRENCY_USD",
        _ => "GAME_PAYMENT_CURRENCY",
    });

    /// <summary>The store answers with the platform message "PayCallback"; counts and diamonds come from the server.</summary>
    public void Pay(DBPay.PayItemInfo? pay_info)
    {
        // The check comes first, so a refused minor sees the notice and no request is built.
        // IsApproachLImit shows that notice itself.
        if (pay_info is null || IsApproachLImit((int)pay_info.Id))
            return;
        // Only logged: the purchase goes on, and RequestFor then writes "0" for the server's id
        // and name.
        if (GlobalConfig.Instance.LoginInfo.ServerInfo is null)
            GameDebug.LogError("OnClickPayButton: server_info is null");
        // The product is found by price, not by item id. Without one, Pay ends without a message.
        if (DBManager.Instance.GetDB<DBPayProduct>()?.getProductInfo(pay_info.RmbLow) is not { } product)
            return;

        PQOSManager.getOSBridge().pay(JsonConvert.SerializeObject(RequestFor(pay_info, product)));
        GameDebug.Log($"OnClickPayButton pay_rmb: {Text(pay_info.RmbLow)}");
    }

    /// <summary>True if a minor may not buy the item; also tells the player.</summary>
    public bool IsApproachLImit(int configId)
    {
        var player = AntiaddictionManager.Instance;
        // Without age information no limit is applied.
        if (!player.HasAntiInfo)
            return false;
        if (player.IsAntiPlayer == 0)
        {
            GameDebug.LogError("The player is not anti player !!!");
            return false;
        }

        // The lower age belongs to the row and the upper one does not: a row from 8 to 16 covers 8
        // to 15.
        var row = GetAntiAddictionConfig(player.GetPlayerAge());
        if (row.Count == 0)
            return false;

        // Number turns a missing column into 0, and a limit of 0 refuses a price above 0.
        var (spent, once, monthly) = (player.GetPlayerHasChargeMoneny(), Number(row, "once"), Number(row, "month_num"));
        foreach (var price in PricesOf(configId))
        {
            GameDebug.Log($" hasChargeNum = {spent} rmbNum = {price} todayLimit = {once} mouthLimit = {monthly}");
            // Reaching a limit is allowed, passing it is not. With once = 50, monthly = 200 and
            // 180 spent, a price of 20 passes (200 in total), and 30 is refused (210).
            if (price > once || price + spent > monthly)
            {
                UINotice.Instance.ShowMessage(once == 0
                    ? TextHelper.GetConstText("ANTI_ADDICTION_NOT_REACH_NOTICE")
                    : string.Format(TextHelper.GetConstText("ANTI_ADDICTION_ONCE_REACH_NOTICE"),
                        Number(row, "age_low"), Number(row, "age_up"), once, monthly));
                return true;
            }
        }

        return false;
    }

    /// <summary>The row with the limits for that age, or an empty one.</summary>
    public Dictionary<string, string> GetAntiAddictionConfig(int playerAge) =>
        DBManager.Instance.QuerySqliteTable<string>(GlobalConfig.DBFile, LimitTable)
            .Find(row => Number(row, "age_low") <= playerAge && playerAge < Number(row, "age_up")) ?? [];

    /// <summary>What the item's diamonds are worth in the store's money; 0 if it is not on offer.</summary>
    public double GetChargeRMBNumber(int configId) => PricesOf(configId).FirstOrDefault();

    /// <inheritdoc cref="GetChargeRMBNumber"/>
    public double GetRMBNumById(uint configId) => PricesOf(configId).FirstOrDefault();

    /// <summary>
    /// The cast comes before the division, so 25 diamonds at a rate of 10 give 2.5 and not 2. An id
    /// that is not on offer gives an empty sequence.
    /// </summary>
    private static IEnumerable<double> PricesOf(long id) =>
        from item in DBManager.Instance.GetDB<DBPay>()?.PayItemList ?? []
        where item.Id == id
        select (double)item.Diamond / GameConstHelper.GetUint("GAME_PAYMENT_ACC_PAY_RATE");

    /// <summary>
    /// Text that is no whole number, or is too large for an int, also counts as 0.
    /// </summary>
    private static int Number(Dictionary<string, string> row, string column) =>
        int.TryParse(row.GetValueOrDefault(column), CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>
    /// The invariant culture keeps the decimal point the same whatever the language of the device.
    /// </summary>
    private static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);

    private static Dictionary<string, string> RequestFor(DBPay.PayItemInfo item, DBPayProduct.PayDroductInfo product)
    {
        var login = GlobalConfig.Instance.LoginInfo;
        var request = new Dictionary<string, string>
        {
            ["productID"] = product.ProductId,
            ["productName"] = product.ProductName,
            ["productDesc"] = product.ProductDesc,
            ["productType"] = Text(item.Id),
            ["passport"] = login.AccName,
            ["serverID"] = Text(login.ServerInfo?.ServerId ?? 0),
            ["roleId"] = login.RId,
            ["price"] = Text(item.RmbLow),
            ["currency"] = Currency,
            ["serverName"] = login.ServerInfo?.Name ?? "0",
            ["roleName"] = login.Name,
            ["roleLevel"] = login.Level,
            ["vip"] = Text(VipHelper.GetVipValidLevel()),
            ["coinNum"] = Text(LocalPlayerManager.Instance.GetMoneyByConst(GameConst.MONEY_DIAMOND)),
        };
        // Copies a finished value, so it has to follow the initializer.
        if (PQOSManager.getOSBridge().getAppID() == AppWithCurrencyNum)
            request["currencyNum"] = request["coinNum"];
        return request;
    }
}
