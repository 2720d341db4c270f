using System.Reflection;
using Hearth;
using Tessel.Path;

namespace Tessel;

/// <summary>Finds tags and paths in level data, and makes the toolkit's deep copies.</summary>
public static partial class DataHelper
{
    /// <summary>Tags in the order of the file.</summary>
    public static List<Tag> GetTagListByType(Data data, string type) => [.. data.NodesOf<Tag>().Where(tag => tag.Type == type)];

    public static List<string> GetTagTypeList(Data data) =>
        [.. data.NodesOf<Tag>().Select(tag => tag.Type).OfType<string>().Where(type => type.Length > 0).Distinct()];

    public static bool IsHavePathInfo(BaseGenericNode? node) => node is IPathBound;

    public static BindPathInfo? GetBindPathInfo(BaseGenericNode? node) => (node as IPathBound)?.BoundPath;

    public static PathInfo? GetPathInfo(BaseGenericNode? node) => GetBindPathInfo(node)?.Path;

    /// <summary>The nodes of the current level that are bound to the path.</summary>
    public static List<BaseGenericNode> GetPathInfoUsers(PathInfo? path) => path == null
        ? []
        : [.. DataManager.Instance.Data.AllDatas.SelectMany(group => group.Data.Values).Where(node => GetPathInfo(node) == path)];

    /// <summary>Copies public fields into the target, recursively; if a field is null in the source, the target keeps its own.</summary>
    /// <param name="target">Null to create a new object.</param>
    public static T? DeepCopyObject<T>(T? source, T? target)
    {
        if (source is null or string || source.GetType().IsValueType)
            return source;
        if (target is null && source is not Component)
            target = (T?)Activator.CreateInstance(source.GetType());
        if (source is ICloneableTo cloneable)
            return (T)cloneable.CloneTo(target);

        foreach (var field in source.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            try
            {
                if (field.GetValue(source) is { } value)
                    field.SetValue(target, DeepCopyObject(value, field.GetValue(target)));
            }
            catch (Exception failure)
            {
                Log.Warning(failure.Message);
            }
        }

        return target;
    }
}
