using System.Reflection;

namespace zr;

/// <summary>Base of attributes that say how to parse a text into the marked field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class Data2StringParseAttribute : Attribute
{
    public abstract void Parse(object kTarget, FieldInfo kInfo, string strValue);
}

/// <summary>Stores a text unchanged in the marked field.</summary>
public class StringParseAttribute : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) => kInfo.SetValue(kTarget, strValue);
}

/// <summary>Stores a text as a whole number, or a default if it is not one.</summary>
public class IntStringParseAttribute(int iDefault) : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) =>
        kInfo.SetValue(kTarget, DBTextResource.ParseI_s(strValue, iDefault));
}

/// <summary>Stores a text as an unsigned whole number, or a default if it is not one.</summary>
public class UintStringParseAttribute(uint uiDefault) : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) =>
        kInfo.SetValue(kTarget, DBTextResource.ParseUI_s(strValue, uiDefault));
}
