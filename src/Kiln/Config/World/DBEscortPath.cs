using System.Numerics;
using zr;

/// <summary>Paths that escorts take, without heights.</summary>
public class DBEscortPath(string fileName, string tableName)
    : KeyedTableResource<DBEscortPath.EPathType, DBEscortPath.DBEscortPoints>(fileName, tableName, "id")
{
    /// <summary>The parts of an escort's path.</summary>
    public enum EPathType
    {
        None = 0,
        Main = 1,
        Up = 2,
        Down = 3,
        Finish = 4,
    }

    /// <summary>A part of the path with its points.</summary>
    public class DBEscortPoints
    {
        public EPathType id;
        public List<Vector3> points = [];
    }

    public DBEscortPoints? GetPathPointsInfo(EPathType id) => Find(id);

    protected override TableCursor? Query(EPathType key) => Select("id = @1", (int)key);

    protected override DBEscortPoints Read(TableCursor row) => new()
    {
        id = (EPathType)row.Int("id"),
        points = DBTextResource.ParseArrayVector2(row.Text("path")).ConvertAll(point => new Vector3(point.X, 0, point.Y)),
    };
}
