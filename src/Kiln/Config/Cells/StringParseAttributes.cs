using System.Reflection;

namespace zr;

/// <summary>Says how a text value gets into the marked field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class Data2StringParseAttribute : Attribute
{
    public abstract void Parse(object kTarget, FieldInfo kInfo, string strValue);
}

/// <summary>Puts a text into a field as it is.</summary>
public class StringParseAttribute : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) => kInfo.SetValue(kTarget, strValue);
}

/// <summary>Reads a text into a field as a whole number, or the default when it is none.</summary>
public class IntStringParseAttribute(int iDefault) : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) =>
        kInfo.SetValue(kTarget, DBTextResource.ParseI_s(strValue, iDefault));
}

/// <summary>The same for a number without a sign.</summary>
public class UintStringParseAttribute(uint uiDefault) : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) =>
        kInfo.SetValue(kTarget, DBTextResource.ParseUI_s(strValue, uiDefault));
}
