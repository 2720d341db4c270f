using System.Reflection;
using System.Reflection.Emit;

namespace Hearth;

/// <summary>Copies all stored members from one instance of a class to another.</summary>
internal delegate void StoredCopier(object from, object to, CopyMap map);

/// <summary>Compiles a copier for each class, since the game makes hundreds of clones while it runs.</summary>
internal static class StoredCopierBuilder
{
    private static readonly MethodInfo _copyValue = typeof(CopyMap).GetMethod(nameof(CopyMap.Copy))!;

    public static StoredCopier Build(Type type, IEnumerable<StoredField> fields)
    {
        // With restrictedSkipVisibility, the delegate is compiled when it is created, and not only at its first call.
        var method = new DynamicMethod(
            "Copy" + type.Name, null, [typeof(object), typeof(object), typeof(CopyMap)], restrictedSkipVisibility: true);
        var code = method.GetILGenerator();
        foreach (var field in fields)
        {
            LoadOwner(code, OpCodes.Ldarg_1, type);
            if (CopyMap.IsPlain(field.Type))
            {
                LoadOwner(code, OpCodes.Ldarg_0, type);
                Read(code, field.Member);
            }
            else
            {
                code.Emit(OpCodes.Ldarg_2);
                LoadOwner(code, OpCodes.Ldarg_0, type);
                Read(code, field.Member);
                if (field.Type.IsValueType)
                    code.Emit(OpCodes.Box, field.Type);
                code.Emit(OpCodes.Call, _copyValue);
                code.Emit(OpCodes.Unbox_Any, field.Type);
            }
            Write(code, field.Member);
        }
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<StoredCopier>();
    }

    /// <summary>Struct records arrive boxed and are modified in the box.</summary>
    private static void LoadOwner(ILGenerator code, OpCode argument, Type type)
    {
        code.Emit(argument);
        code.Emit(type.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, type);
    }

    private static void Read(ILGenerator code, MemberInfo member)
    {
        if (member is FieldInfo field)
            code.Emit(OpCodes.Ldfld, field);
        else
            Call(code, ((PropertyInfo)member).GetGetMethod(nonPublic: true)!);
    }

    private static void Write(ILGenerator code, MemberInfo member)
    {
        if (member is FieldInfo field)
            code.Emit(OpCodes.Stfld, field);
        else
            Call(code, ((PropertyInfo)member).GetSetMethod(nonPublic: true)!);
    }

    private static void Call(ILGenerator code, MethodInfo accessor) =>
        code.Emit(accessor.DeclaringType!.IsValueType ? OpCodes.Call : OpCodes.Callvirt, accessor);
}
