using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Hearth;

/// <summary>A method that is called by its name, with no argument or one.</summary>
internal sealed class NamedMethod
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), NamedMethod?> _found = new();

    private readonly MethodInvoker _invoker;
    private readonly Type? _parameter;

    private NamedMethod(MethodInfo method)
    {
        _invoker = MethodInvoker.Create(method);
        _parameter = method.GetParameters().FirstOrDefault()?.ParameterType;
    }

    /// <summary>Finds a method of any visibility, nearest class first; null if there is none.</summary>
    public static NamedMethod? Find(Type type, string name) =>
        _found.GetOrAdd((type, name), static key => Search(key.Item1, key.Item2));

    /// <summary>Calls the method and logs any exception. An argument that it does not take is ignored.</summary>
    public void Run(object target, object? argument)
    {
        try
        {
            if (_parameter is null)
                _invoker.Invoke(target);
            else
                _invoker.Invoke(target, Fit(argument, _parameter));
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
        }
    }

    private static NamedMethod? Search(Type? type, string name)
    {
        for (; type is not null && type != typeof(object); type = type.BaseType)
        {
            var method = type.GetMethods(Declared)
                .Where(m => m.Name == name && !m.IsGenericMethodDefinition && m.GetParameters().Length <= 1)
                .MaxBy(m => m.GetParameters().Length);
            if (method is not null)
                return new NamedMethod(method);
        }
        return null;
    }

    /// <summary>Converts an argument, since data stores even bools and enumerations as integers.</summary>
    private static object? Fit(object? argument, Type type)
    {
        if (argument is null)
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        if (type.IsInstanceOfType(argument))
            return argument;
        if (type.IsEnum)
            return Enum.ToObject(type, argument);
        return type.IsPrimitive ? Convert.ChangeType(argument, type, CultureInfo.InvariantCulture) : argument;
    }
}
