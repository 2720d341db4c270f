using System.Numerics;
using Hearth;

namespace zr;

/// <summary>The world's maps with their scenes and small maps.</summary>
[ScriptVisible]
public class DBMap(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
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

    private readonly OrderedDictionary<uint, MapInfo> _maps = [];

    public OrderedDictionary<uint, MapInfo> MapList => _maps;

    public MapInfo? GetMapInfo(uint id) => _maps.TryGetValue(id, out var map) ? map : null;

    public string GetSceneName(uint id) => GetMapInfo(id)?.SceneLevelName ?? UnknownScene;

    public bool IsAdditionScene(string name) => _maps.Values.FirstOrDefault(map => map.SceneLevelName == name)?.IsAdditive == true;

    public override void ParseData(TableCursor? reader)
    {
        _maps.Clear();
        while (reader != null && reader.Read())
        {
            var map = new MapInfo
            {
                Id = reader.Uint("id"),
                SceneRes = reader.Text("scene_res"),
                HasMiddleScene = reader.Flag("has_middle_scene"),
                HasLowScene = reader.Flag("has_low_scene"),
                IsBornMap = reader.Flag("is_born_map"),
                IsDynamic = reader.Flag("is_dynamic"),
                mMiniMapName = reader.Text("mini_map"),
                mMinPos = reader.Vector2("mini_map_pos_x"),
                mMaxPos = reader.Vector2("mini_map_pos_y"),
                IsAdditive = reader.Flag("is_additive"),
            };
            map.mMiniMapWidth = Math.Max(map.mMaxPos.X - map.mMinPos.X, 1);
            map.mMiniMapHeight = Math.Max(map.mMaxPos.Y - map.mMinPos.Y, 1);
            _maps[map.Id] = map;
        }
    }

    public override void Unload() => _maps.Clear();
}
