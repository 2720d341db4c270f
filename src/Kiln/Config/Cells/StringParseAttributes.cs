using System.Reflection;

namespace zr;

/// <summary>Reads a text into a field as a whole number.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class IntStringParseAttribute(int iDefault) : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) =>
        kInfo.SetValue(kTarget, DBTextResource.ParseI_s(strValue, iDefault));
}

/// <summary>Puts a text into a field as it is.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class StringParseAttribute : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) => kInfo.SetValue(kTarget, strValue);
}
