using Hearth;

namespace zr;

/// <summary>Creates objects for scripts that they cannot construct themselves.</summary>
[ScriptVisible]
public static class ClassConstructHelper
{
    /// <summary>The caller adds the state's transitions.</summary>
    public static CommonLuaInstanceState ConstructCommonInstanceState(string luaScript, uint id, Machine machine) => new(luaScript, id, machine);

    public static Rect ConstructRect(float left, float top, float width, float height) => new(left, top, width, height);

    public static DateTime ConstructDateTime(int year, int month, int day, int hour, int minute, int second) =>
        new(year, month, day, hour, minute, second);
}
