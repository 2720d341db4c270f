using System.Numerics;

namespace Hearth;

/// <summary>A way to draw surfaces: its passes, and the properties that materials may set.</summary>
/// <remarks>Numbers are packed in fours into registers, which are sent with each drawn object; so objects that differ
/// only in their numbers are still drawn together.</remarks>
public sealed class Shader : Asset
{
    public const int MostTextures = 4;

    private static readonly int _clip = ShaderProperty.Id("_Clip");
    private static readonly int[] _clipSwitches = [ShaderProperty.Id("_UseClipRect"), ShaderProperty.Id("_CLIP_RECT")];
    private static readonly int _colorMask = ShaderProperty.Id("_ColorMask");

    private readonly Dictionary<int, Place> _places = [];
    private readonly Dictionary<int, int> _matrixRegisters = [];
    private readonly Dictionary<int, int> _textureSlots = [];

    internal Shader(string name, int queue, ShaderPass[] passes, ShaderParameter[] parameters)
    {
        Name = name;
        Queue = queue;
        Passes = passes;
        Parameters = parameters;
        Defaults = PlaceNumbers();
        TextureDefaults = PlaceTextures();
    }

    /// <summary>Position in the drawing order: 2000 solid, 3000 transparent.</summary>
    public int Queue { get; }

    /// <summary>Only affects water: below 400 it reflects only the sky, and below 300 it also has no ripples.</summary>
    public int DetailLimit { get; set; } = int.MaxValue;

    internal ShaderVariant SwitchedByDetail => ShaderVariants.SwitchedBy(Math.Min(DetailLimit, Application.Rendering.Quality.EffectiveDetailLimit));

    internal ShaderPass[] Passes { get; }

    internal ShaderParameter[] Parameters { get; }

    /// <summary>The registers of a material without values.</summary>
    internal Vector4[] Defaults { get; }

    /// <summary>Names of the built-in textures that replace missing ones.</summary>
    internal string[] TextureDefaults { get; }

    /// <summary>Finds a built-in shader; null for an unknown name.</summary>
    public static Shader? Find(string name) => ShaderLibrary.Find(name);

    public bool HasProperty(int id) => _places.ContainsKey(id) || _textureSlots.ContainsKey(id) || _matrixRegisters.ContainsKey(id);

    /// <summary>A copy that can be renamed and destroyed separately. It shares the passes, and so the device's programs.</summary>
    internal Shader Twin() => new(Name, Queue, Passes, Parameters);

    internal Vector4 DefaultOf(int id)
    {
        if (!_places.TryGetValue(id, out var place))
            return default;
        var register = Defaults[place.Register];
        return place.Whole ? register : new Vector4(register[place.Component], 0, 0, 0);
    }

    /// <summary>Overwrites registers and textures with those values that this shader declares.</summary>
    internal void Override(Span<Vector4> registers, Span<Texture?> textures, PropertyValues values)
    {
        foreach (var (id, value) in values.Vectors)
        {
            if (!_places.TryGetValue(id, out var place))
                continue;
            if (place.Whole)
                registers[place.Register] = value;
            else
                registers[place.Register][place.Component] = value.X;
        }
        foreach (var (id, texture) in values.Textures)
        {
            if (_textureSlots.TryGetValue(id, out var slot))
                textures[slot] = texture;
        }
        foreach (var (id, first) in _matrixRegisters)
        {
            if (values.TryGetMatrix(id, out var matrix))
                (registers[first], registers[first + 1], registers[first + 2], registers[first + 3]) = (matrix.X, matrix.Y, matrix.Z, matrix.W);
        }
    }

    /// <summary>Overwrites registers with one instance's entries of the lists.</summary>
    internal void OverrideForInstance(Span<Vector4> registers, PropertyValues values, int instance)
    {
        foreach (var (id, list) in values.VectorLists)
        {
            if (instance < list.Length && _places.TryGetValue(id, out var place) && place.Whole)
                registers[place.Register] = list[instance];
        }
    }

    /// <summary>How shader sources access a property: a matrix, a register or one of its components.</summary>
    internal string SymbolOf(int id)
    {
        if (_matrixRegisters.TryGetValue(id, out var first))
            return $"mat4(P[{first}], P[{first + 1}], P[{first + 2}], P[{first + 3}])";
        var place = _places[id];
        return place.Whole ? $"P[{place.Register}]" : $"P[{place.Register}].{"xyzw"[place.Component]}";
    }

    /// <summary>Clips by a rectangle in the mesh's own units, if the shader supports it.</summary>
    internal void WriteClip(Span<Vector4> registers, Rect clip)
    {
        if (_places.TryGetValue(_clip, out var place))
            registers[place.Register] = new Vector4(clip.X, clip.Y, clip.XMax, clip.YMax);
    }

    /// <summary>Whether this is an interface shader with a clip rectangle in use.</summary>
    internal bool Clips(ReadOnlySpan<Vector4> registers)
    {
        if (!_places.TryGetValue(_clip, out var clip))
            return false;
        foreach (var id in _clipSwitches)
        {
            if (_places.TryGetValue(id, out var place) && registers[place.Register][place.Component] > 0)
                return true;
        }
        return registers[clip.Register] != Defaults[clip.Register];
    }

    /// <summary>Channels to write: red 8, green 4, blue 2, alpha 1.</summary>
    internal byte ReadColorMask(ReadOnlySpan<Vector4> registers) =>
        _places.TryGetValue(_colorMask, out var place) ? (byte)registers[place.Register][place.Component] : (byte)15;

    private protected override EngineObject CreateCopy() => Twin();

    /// <summary>Matrices come first, with four registers each, then vectors with one each, then single numbers in fours.</summary>
    private Vector4[] PlaceNumbers()
    {
        var registers = new List<Vector4>();
        foreach (var matrix in Parameters.Where(p => p.Kind == ShaderParameterKind.Matrix))
        {
            _matrixRegisters[matrix.Id] = registers.Count;
            registers.AddRange([Vector4.UnitX, Vector4.UnitY, Vector4.UnitZ, Vector4.UnitW]);
        }
        foreach (var vector in Parameters.Where(p => p.Kind == ShaderParameterKind.Vector))
        {
            _places[vector.Id] = new Place(registers.Count, 0, Whole: true);
            registers.Add(new Vector4(vector.Default));
        }
        var component = 4;
        foreach (var number in Parameters.Where(p => p.Kind == ShaderParameterKind.Float))
        {
            if (component == 4)
            {
                component = 0;
                registers.Add(default);
            }
            var last = registers[^1];
            last[component] = number.Default[0];
            registers[^1] = last;
            _places[number.Id] = new Place(registers.Count - 1, component++, Whole: false);
        }
        return registers.ToArray();
    }

    private string[] PlaceTextures()
    {
        var textures = Parameters.Where(p => p.Kind == ShaderParameterKind.Texture).ToArray();
        for (var i = 0; i < textures.Length; i++)
            _textureSlots[textures[i].Id] = i;
        return textures.Select(p => p.Picture).ToArray();
    }

    /// <summary>Position of a property in the registers.</summary>
    private readonly record struct Place(int Register, int Component, bool Whole);
}
