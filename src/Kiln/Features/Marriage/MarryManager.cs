using Hearth;
using Net;

namespace zr;

/// <summary>Counts what the player has taken at a wedding feast, so that automatic gathering stops at the limits.</summary>
[ScriptVisible]
public class MarryManager : Singleton<MarryManager>
{
    private uint _mostFoods;
    private uint _mostBoxes;

    public uint WeddingInstanceFoodsCount { get; set; }

    public uint WeddingInstanceBoxCount { get; set; }

    public bool WeddingFoodsCanBeCollected => WeddingInstanceFoodsCount < _mostFoods;

    public bool WeddingBoxCanBeCollected => WeddingInstanceBoxCount < _mostBoxes;

    public void RegisterAllMessage()
    {
        Game.Instance.On<S2CDungeonWeddingFoods>(OnFoods);
        Game.Instance.On<S2CDungeonWeddingBox>(OnBoxes);
    }

    /// <summary>Also reads the limits, which are 0 until then.</summary>
    public void Reset()
    {
        WeddingInstanceFoodsCount = WeddingInstanceBoxCount = 0;
        _mostFoods = GameConstHelper.GetUint("GAME_DUNGEON_WEDDING_PERSON_MAX_FOODS");
        _mostBoxes = GameConstHelper.GetUint("GAME_DUNGEON_WEDDING_PERSON_MAX_BOX");
    }

    private void OnFoods(S2CDungeonWeddingFoods message) => WeddingInstanceFoodsCount = message.count;

    private void OnBoxes(S2CDungeonWeddingBox message) => WeddingInstanceBoxCount = message.coll_box;
}
