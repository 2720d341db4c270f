/*
 * Checks that what scripts are given can also be used, partly by reflection over the list of
 * script types and partly by running short scripts. The first test walks outwards from the listed
 * types: Given names the types that a member hands out, PartsOf takes those apart, and a type not
 * met before is queued, accepted or reported. The remaining tests cover overloads, file digests,
 * records and enumerations.
 */
using System.Collections;
using System.Reflection;
using Hearth;
using Kiln.Protocol;
using Net;
using zr;

namespace Kiln.Tests.Scripting;

/// <summary>Scripts can read the results of everything they may call.</summary>
public sealed class ScriptReachTests : ScriptTest
{
    /// <summary>Types whose objects scripts may hold and pass on, but not look into.</summary>
    private static readonly Type[] _closedOnPurpose =
    [
        typeof(Type), typeof(IEnumerator), typeof(Exception), typeof(Stream), typeof(System.Threading.Tasks.Task), typeof(IDisposable),
        typeof(Newtonsoft.Json.JsonSerializerSettings),
    ];

    [Fact]
    public void Every_type_that_scripts_get_is_readable_or_closed_on_purpose()
    {
        var classes = ScriptTypes.Classes;
        // The listed types fill both the set and the queue, so meeting one of them again as a
        // member's type does not queue it twice.
        var seen = classes.Listed.ToHashSet();
        var waiting = new Queue<Type>(seen);
        var unknown = new SortedSet<string>();
        while (waiting.TryDequeue(out var owner))
        {
            foreach (var (member, given) in Given(owner, classes.Contains(owner)))
            {
                // Add returns false for a type met before. That ends the walk even where types
                // refer to each other, and an unknown type is reported only with the first member
                // that led to it.
                foreach (var type in PartsOf(given).Where(seen.Add))
                {
                    if (classes.IsReadable(type))
                        waiting.Enqueue(type);
                    else if (!IsPlain(type) && !classes.Contains(type) && !_closedOnPurpose.Any(type.IsAssignableTo))
                        unknown.Add($"{type} from {owner.Name}.{member}");
                }
            }
        }

        Assert.True(unknown.Count == 0, string.Join('\n', unknown));
        // The set holds whatever the walk met, so this fails if any visible member leads to the
        // settings, even when their type is readable.
        Assert.DoesNotContain(typeof(KilnSettings), seen);
    }

    /// <summary>If only some were visible, a call meant for a hidden one could reach another without an error.</summary>
    [Fact]
    public void Scripts_see_all_overloads_of_a_method_or_none()
    {
        // Each group holds one flag per overload. Flags of true, false, false have two distinct
        // values and are reported; false, false has one and passes. Property accessors and
        // operators have special names and are left out.
        var halfSeen =
            from type in ScriptTypes.Classes.Listed
            from method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly)
            where !method.IsGenericMethod && !method.IsSpecialName
            group method.IsDefined(typeof(ScriptHiddenAttribute)) by $"{type}.{method.Name}" into hidden
            where hidden.Distinct().Count() > 1
            select hidden.Key;

        Assert.Empty(halfSeen);
    }

    [Fact]
    public void A_path_gives_the_digest_of_its_file()
    {
        // The script passes only the bare name, so the lookup has to start from
        // persistentDataPath.
        File.WriteAllText(Path.Join(Directory.CreateDirectory(Const.persistentDataPath).FullName, "clay"), "wet");

        Assert.Equal([CommonTool.GetMD5("wet")], Run("return zpatch.ZPatchManager.CalcMd5('clay')"));
    }

    [Fact]
    public void Scripts_can_read_records_and_enumerations_but_not_change_records()
    {
        Game.Instance.CharacterList.Add(new PkgPlayerBrief { uuid = 1000007 });

        Assert.Equal([1000007], Run("return zr.Game.Instance.CharacterList[0].uuid"));
        // The outer parentheses cut the results of pcall down to the first, so the error message
        // is dropped and only false comes back.
        Assert.Equal([false], Run("return (pcall(function() zr.Game.Instance.CharacterList[0].uuid = 1 end))"));
        Assert.Equal([(int)TextAnchor.LowerRight, (int)EUnitType.UNITTYPE_NPC],
            Run("return Hearth.TextAnchor.LowerRight, zr.EUnitType.UNITTYPE_NPC"));
    }

    /// <summary>
    /// For a type that is not listed, only instance fields and properties count. A listed one adds
    /// static members, and the return types and out parameters of its methods. A property without a
    /// public getter gives nothing, because the null from GetGetMethod is not equal to false.
    /// </summary>
    private static IEnumerable<(string Member, Type Type)> Given(Type owner, bool isListed) =>
        from member in owner.GetMembers(BindingFlags.Public | BindingFlags.Instance | (isListed ? BindingFlags.Static : 0))
        where !IsOfTheRuntime(member.DeclaringType!) && !member.IsDefined(typeof(ScriptHiddenAttribute), true)
        from type in member switch
        {
            FieldInfo field => [field.FieldType],
            PropertyInfo property when property.GetGetMethod()?.IsDefined(typeof(ScriptHiddenAttribute)) == false => [property.PropertyType],
            MethodInfo { IsSpecialName: false } method when isListed =>
                method.GetParameters().Where(parameter => parameter.IsOut).Select(parameter => parameter.ParameterType).Append(method.ReturnType),
            _ => [],
        }
        select (member.Name, type);

    /// <summary>
    /// Asked of the declaring type, so members inherited from the runtime, such as ToString, are
    /// skipped while the type's own members stay.
    /// </summary>
    private static bool IsOfTheRuntime(Type type) => type.Namespace?.StartsWith("System") == true;

    /// <summary>
    /// Arrays and by-reference types are replaced by their element type, and generic types are
    /// yielded after their arguments. For example, Dictionary&lt;string, Pot[]&gt; gives string,
    /// Pot and then the dictionary itself.
    /// </summary>
    private static IEnumerable<Type> PartsOf(Type type) =>
        type.HasElementType ? PartsOf(type.GetElementType()!) : type.GenericTypeArguments.SelectMany(PartsOf).Append(type);

    /// <summary>True for types that become Lua values, or that scripts iterate over or call.</summary>
    private static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type.IsGenericParameter || type.IsByRefLike || Nullable.GetUnderlyingType(type) is not null
        || type == typeof(void) || type == typeof(object) || type == typeof(decimal)
        || type.IsAssignableTo(typeof(IEnumerable)) || type.IsAssignableTo(typeof(Delegate));
}
