using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The world's maps with their scenes and small maps.</summary>
[ScriptVisible]
public class DBMap(string fileName, string tableName)
    : WholeTableResource<uint, DBMap.MapInfo>(fileName, tableName, map => map.Id)
{
    /// <summary>Scene of a map that is not listed.</summary>
    private const string UnknownScene = "RW_yucun_002";

    /// <summary>A map: its scene and its small map.</summary>
    [ScriptVisible]
    public class MapInfo
    {
        public uint Id;
        public string SceneRes = "";
        public bool HasMiddleScene;
        public bool HasLowScene;
        public bool IsBornMap;

        /// <summary>Whether the scene is loaded in parts.</summary>
        public bool IsDynamic;

        public string mMiniMapName = "";

        /// <summary>Size of the area that the small map shows, in units.</summary>
        public float mMiniMapWidth;

        public float mMiniMapHeight;
        public Vector2 mMinPos;
        public Vector2 mMaxPos;
        public bool IsAdditive;

        /// <summary>The scene for the graphics level in use.</summary>
        public string SceneLevelName => IsDynamic ? WholeSceneName + "_split" : WholeSceneName;

        public string SceneResPath =>
            IsDynamic ? $"Assets/Res/L_Map/Scenes/QuadTree/{SceneLevelName}.scn" : $"Assets/Res/L_Map/Scenes/{SceneLevelName}.scn";

        private string WholeSceneName
        {
            get
            {
                var mayBeHigh = IsBornMap || Const.HAVE_HIGH_GRAPHIC_LEVEL;
                var isHigh = QualitySetting.GraphicLevel is < QualitySetting.Low or > QualitySetting.High;
                if (HasMiddleScene && !(isHigh && mayBeHigh))
                    return SceneRes + "_middle";
                return HasLowScene && !mayBeHigh ? SceneRes + "_low" : SceneRes;
            }
        }
    }

    public OrderedDictionary<uint, MapInfo> MapList => Records;

    public MapInfo? GetMapInfo(uint id) => Find(id);

    public string GetSceneName(uint id) => GetMapInfo(id)?.SceneLevelName ?? UnknownScene;

    public bool IsAdditionScene(string name) => Records.Values.FirstOrDefault(map => map.SceneLevelName == name)?.IsAdditive == true;

    /// <summary>Of several rows with the same id, the last one counts.</summary>
    protected override void Add(uint key, MapInfo record) => Records[key] = record;

    protected override MapInfo Read(TableCursor row)
    {
        var map = new MapInfo
        {
            Id = row.Uint("id"),
            SceneRes = row.Text("scene_res"),
            HasMiddleScene = row.Flag("has_middle_scene"),
            HasLowScene = row.Flag("has_low_scene"),
            IsBornMap = row.Flag("is_born_map"),
            IsDynamic = row.Flag("is_dynamic"),
            mMiniMapName = row.Text("mini_map"),
            mMinPos = row.Vector2("mini_map_pos_x"),
            mMaxPos = row.Vector2("mini_map_pos_y"),
            IsAdditive = row.Flag("is_additive"),
        };
        map.mMiniMapWidth = Math.Max(map.mMaxPos.X - map.mMinPos.X, 1);
        map.mMiniMapHeight = Math.Max(map.mMaxPos.Y - map.mMinPos.Y, 1);
        return map;
    }
}
