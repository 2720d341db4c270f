using System.Globalization;
using System.Reflection;

namespace zr;

/// <summary>Writes an unsigned number, or the default when the text is none.</summary>
public class UintStringParseAttribute(uint uiDefault) : Data2StringParseAttribute
{
    public override void Parse(object kTarget, FieldInfo kInfo, string strValue) =>
        kInfo.SetValue(kTarget, uint.TryParse(strValue, CultureInfo.InvariantCulture, out var value) ? value : uiDefault);
}
