using System.Reflection;

namespace zr;

/// <summary>Says how a text value gets into the marked field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class Data2StringParseAttribute : Attribute
{
    public abstract void Parse(object kTarget, FieldInfo kInfo, string strValue);
}
