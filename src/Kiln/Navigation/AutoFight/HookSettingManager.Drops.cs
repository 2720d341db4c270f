namespace zr;

/// <remarks>Decides which drops are picked up.</remarks>
public partial class HookSettingManager
{
    /// <summary>Whether a setting covers some goods. This depends on the tables alone, so it is never cleared.</summary>
    private readonly Dictionary<(uint Goods, uint Setting), bool> _matches = [];

    /// <summary>The kinds of goods to pick up or leave, by id. They are read at the first use, and kept through every reset.</summary>
    public Dictionary<uint, HookGoodsSettingInfo> AutoPickDropInfos =>
        field ??= Rows("hook_pick_drop_setting").Select(row => new HookGoodsSettingInfo(row))
            .DistinctBy(kind => kind.Id).ToDictionary(kind => kind.Id);

    public bool GetAutoPickDrop(uint id) => AutoPickDropInfos.GetValueOrDefault(id) is { IsOn: true };

    /// <summary>Changes the option here only, without informing the server.</summary>
    public void SetAutoPickDrop(uint id, bool isOn) => AutoPickDropInfos.GetValueOrDefault(id)?.IsOn = isOn;

    /// <summary>Asks the server for the change, which applies once the server has sent the settings back.</summary>
    public void ChangeAutoPickDropSetting(uint id, bool isOn) =>
        GlobalSettings.Instance.ChangePlayerSetting((uint)Option.PickDrop + id, isOn ? 1u : 0);

    public bool CheckIsInAutoPickDropGoodsSettingInfo(uint goodsId)
    {
        if (!AutoPickDrop)
            return false;

        foreach (var (_, kind) in AutoPickDropInfos)
        {
            if (kind.IsOn && CheckMeetGoodsSettingInfoCondition(goodsId, kind))
                return true;
        }

        return false;
    }

    private bool TakePickSetting(uint type, bool isOn)
    {
        if (type <= (uint)Option.PickDrop || !AutoPickDropInfos.TryGetValue(type - (uint)Option.PickDrop, out var kind))
            return false;

        kind.IsOn = isOn;
        return true;
    }

    private bool CheckMeetGoodsSettingInfoCondition(uint goodsId, HookGoodsSettingInfo kind)
    {
        if (_matches.TryGetValue((goodsId, kind.Id), out var known))
            return known;
        return _matches[(goodsId, kind.Id)] = kind.Type == HookGoodsSettingInfo.EType.OtherAll ? IsOfNoKind(goodsId) : kind.Describes(goodsId);
    }

    private bool IsOfNoKind(uint goodsId) => !AutoPickDropInfos.Values.Any(kind => kind.Describes(goodsId));
}
