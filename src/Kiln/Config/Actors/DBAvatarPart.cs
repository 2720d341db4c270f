/*
 * Loads the parts of figures into one dictionary and picks the model path that suits the viewer.
 * AddRow stores each part under its id and each body a second time, as a detailed variant under a
 * derived id. The static methods fetch the table from DBManager themselves, so callers need no
 * instance. A part that is found then chooses among its own paths in SuitablePath.
 */
using System.Numerics;
using Hearth;

namespace zr;

/// <summary>All parts that figures are made of.</summary>
[ScriptVisible]
public class DBAvatarPart(string fileName, string tableName) : DBSqliteTableResource(fileName, tableName)
{
    /// <summary>The place of a part on a figure.</summary>
    [ScriptVisible]
    public enum BODY_PART : byte
    {
        /// <summary>
        /// ReadRow casts the table's number straight to this enum, so the values must match the
        /// table. A number without a member, such as 10, is not rejected.
        /// </summary>
        BODY = 1,
        WEAPON = 2,
        WING = 3,
        ELFIN = 4,
        MAGICAL_PET = 5,
        FOOTPRINT = 6,
        BUBBLE = 7,
        PHOTO_FRAME = 8,
        LIGHT_WEAPON = 9,
        GHOST = 11,
        HEADWEAR = 12,
        FACE = 13,
        HAIR = 14,
        FOOTPRINTCOPY = 15,
        SHIFT_HEAD = 16,
        SHIFT_BODY = 17,
        SHIFT_ARMS = 18,
        SHIFT_WING = 19,
        SHIFT_PLANE = 20,
        GOD_DOMAIN = 21,
        ILLUSORY = 22,
    }

    /// <summary>Whether a part belongs to the normal figure or to the mecha.</summary>
    [ScriptVisible]
    public enum SHOW_TYPE : byte
    {
        NORMAL = 0,
        MECHA = 1,
    }

    /// <summary>A part with its models, and whom it fits.</summary>
    [ScriptVisible]
    public class Data
    {
        public string path = "";
        public string low_path = "";
        public string high_path_create_role = "";
        public string high_path_pbr = "";
        public BODY_PART part;
        public Actor.EVocationType vocation;
        public SexType sexType;
        /// <summary>
        /// Filled from the column is_show; a number other than 0 means true.
        /// </summary>
        public bool isFashion;
        public bool isShowWin;
        /// <summary>
        /// The value -1 is also the default that ReadRow passes for the column.
        /// </summary>
        public int patchId = -1;
        public Vector3 model_camera_offset_3;
        public Vector3 model_local_angles;
        public SHOW_TYPE show_type;
        /// <summary>
        /// Derived from show_type in ReadRow; code that changes one must change the other.
        /// </summary>
        public bool isMechaType;

        /// <summary>
        /// A shallow copy is enough, as the fields are strings and plain values.
        /// </summary>
        public Data Clone() => (Data)MemberwiseClone();

        /// <summary>Path of the model: the simplest for other players, otherwise the one for role creation or for the graphics level.</summary>
        public string SuitablePath(bool is_local_player, bool is_high_res)
        {
            // Not each part has a simple model, so an empty low_path falls back to path.
            var low = low_path.Length > 0 ? low_path : path;
            if (!is_local_player)
                return low;
            // Role creation comes before the graphics level, so even on Low the detailed model is
            // used if there is one.
            if (is_high_res && high_path_create_role.Length > 0)
                return high_path_create_role;

            // The Acme case needs both a PBR model and the born instance. If either is lacking,
            // the switch falls through to path.
            return QualitySetting.GraphicLevel switch
            {
                QualitySetting.Acme when high_path_pbr.Length > 0 && SceneHelp.Instance.IsInBornInstance => high_path_pbr,
                QualitySetting.Low => low,
                _ => path,
            };
        }
    }

    private readonly Dictionary<uint, Data> _parts = [];

    /// <summary>
    /// Null if the table is unavailable or the id unknown; IsFashion and IsMechaPart then answer
    /// false.
    /// </summary>
    public static Data? GetAvatarPartData(uint avatarId) =>
        DBManager.Instance.GetDB<DBAvatarPart>()?._parts.GetValueOrDefault(avatarId);

    public static bool IsFashion(uint avatarId) => GetAvatarPartData(avatarId)?.isFashion == true;

    public static bool IsMechaPart(uint avatarId) => GetAvatarPartData(avatarId)?.isMechaType == true;

    public static bool IsMechaType(SHOW_TYPE type) => type == SHOW_TYPE.MECHA;

    /// <summary>Splits a text such as {12,13},{14} into its items.</summary>
    public static void GetSplit(string s, List<string> ouput)
    {
        // The caller's list is emptied first. Grouping is lost: {12,13},{14} gives 12, 13 and 14,
        // and the empty pieces between the braces are dropped.
        ouput.Clear();
        ouput.AddRange(s.Split(['{', ',', '}', ' '], StringSplitOptions.RemoveEmptyEntries));
    }

    public override void Unload() => _parts.Clear();

    protected override void AddRow(TableCursor row)
    {
        var id = row.Uint("id");
        var part = ReadRow(row);
        if (part.part == BODY_PART.BODY)
        {
            // The copy keeps the suffix out of the plain record. A body with id 12 and path x is
            // stored as 12 with x and as 1200 with x_high.
            var detailed = part.Clone();
            detailed.path += "_high";
            // Above 42949672 the product wraps round instead of throwing. Add does throw on a key
            // in use, so no other part may have a body's id times 100.
            _parts.Add(unchecked(id * 100), detailed);
        }
        _parts.Add(id, part);
    }

    private static Data ReadRow(TableCursor row)
    {
        var showType = (SHOW_TYPE)row.Uint("show_type");
        return new Data
        {
            vocation = (Actor.EVocationType)row.Uint("vocation"),
            sexType = (SexType)row.Uint("gender"),
            path = row.Text("path"),
            low_path = row.Text("low_path"),
            high_path_create_role = row.Text("high_path_create_role"),
            high_path_pbr = row.Text("high_path_pbr"),
            part = (BODY_PART)row.Uint("part"),
            isFashion = row.Int("is_show") != 0,
            isShowWin = row.Int("is_show_win") != 0,
            patchId = row.Int("patch_id", -1),
            model_camera_offset_3 = row.Vector3("model_camera_offset_3"),
            model_local_angles = row.Vector3("model_local_angles"),
            show_type = showType,
            isMechaType = IsMechaType(showType),
        };
    }
}
