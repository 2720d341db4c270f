using System.Numerics;
using Hearth;

/// <summary>Holds numbered layouts for some rectangles, and applies one on request.</summary>
[ScriptVisible]
public class SetLayoutRectPos : Behaviour
{
    [Stored] public List<CaseInfo?> CaseInfoList = [];

    public void SetCaseId(int caseId)
    {
        var places = caseId < 1 ? null : CaseInfoList.Find(arrangement => arrangement?.CaseId == caseId)?.RectInfo;
        if (places is not { Count: > 0 })
        {
            GameDebug.LogError("找不到方案" + caseId);
            return;
        }
        foreach (var place in places)
            place.Rect?.Transform.LocalPosition = new Vector3(place.Pos, 0);
    }
}

/// <summary>A layout; its number counts from 1.</summary>
public class CaseInfo : DataAsset
{
    [Stored] public int CaseId;
    [Stored] public List<LayoutRectInfo> RectInfo = [];
}

/// <summary>The position of a rectangle in a layout.</summary>
public class LayoutRectInfo
{
    [Stored] public RectTransform? Rect;
    [Stored] public Vector2 Pos;
}
