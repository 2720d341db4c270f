/*
 * Turns debug messages from the server into coloured, half-transparent shapes in the scene.
 * RegisterAllMessage subscribes HandleServerData, which decodes a message by its number and passes
 * it to the Draw overload for its type. Each overload converts hundredths into units and calls
 * Make, which clones a template, places, scales and colours it, and gives it a lifetime. No list
 * of shapes is kept here: each clone carries its own DelayDestroyComponent.
 */
using System.Numerics;
using System.Text;
using Hearth;
using Kiln;
using Net;
using zr.protocol;

namespace zr;

/// <summary>Draws short-lived shapes where the server sees hits, areas and paths.</summary>
/// <remarks>The server sends places and sizes in hundredths of a unit.</remarks>
public class DebugServer : Singleton<DebugServer>
{
    private const string Sphere = "core/templates/AttackSphere", Cube = "core/templates/AttackCube", Circle = "Core/Templates/AttackCircle";
    /// <summary>
    /// Unlike the sizes and times in messages, the last two are already in seconds and units, so
    /// they are used undivided.
    /// </summary>
    private const float Hundredths = 100, Opacity = 0.5f, MarkerSeconds = 0.5f, WordMarkerSize = 0.02f;

    /// <summary>Colours by their codes.</summary>
    private static readonly Color[] _colors =
    [
        Color.Black, DebugColors.Red, DebugColors.Green, DebugColors.Blue, DebugColors.Yellow, DebugColors.Magenta, DebugColors.Cyan, Color.White,
    ];

    public void RegisterAllMessage()
    {
        ReadOnlySpan<ushort> messages =
        [
            NetMsg.MSG_MWAR_DEBUG_BULLET, NetMsg.MSG_MWAR_DEBUG_WORD,
            NetMsg.MSG_MWAR_DEBUG_POS, NetMsg.MSG_MWAR_DEBUG_LINE, NetMsg.MSG_MWAR_DEBUG_CIRCLE,
        ];
        foreach (var message in messages)
            Game.Instance.SubscribeNetNotify(message, HandleServerData);
    }

    /// <summary>While drawing is off, messages are not even decoded. Bullets have no shape.</summary>
    public void HandleServerData(ushort pro, byte[] data)
    {
        if (!TestUnit.DisplayDebugDraw)
            return;

        // The number alone decides which type the bytes are decoded as, so each case must pair a
        // message with its own pack type. Other numbers fall through without effect.
        switch (pro)
        {
            case NetMsg.MSG_MWAR_DEBUG_POS: Draw(S2CPackBase.DeserializePack<S2CMwarDebugPos>(data)); break;
            case NetMsg.MSG_MWAR_DEBUG_LINE: Draw(S2CPackBase.DeserializePack<S2CMwarDebugLine>(data)); break;
            case NetMsg.MSG_MWAR_DEBUG_WORD: Draw(S2CPackBase.DeserializePack<S2CMwarDebugWord>(data)); break;
            case NetMsg.MSG_MWAR_DEBUG_CIRCLE: Draw(S2CPackBase.DeserializePack<S2CMwarDebugCircle>(data)); break;
        }
    }

    /// <summary>
    /// Codes 0 to 7 index the table and anything higher becomes black; being unsigned, a code
    /// cannot be negative. The alpha is replaced in both cases, so code 4 gives yellow at 0.5.
    /// </summary>
    public Color GetColor(uint color_type) => (color_type < _colors.Length ? _colors[color_type] : Color.Black) with { A = Opacity };

    /// <summary>
    /// The server's second coordinate becomes z, since y is the height here: (1250, 300) becomes x
    /// = 12.5, z = 3.
    /// </summary>
    private static Vector3 OnGround(float x, float z) => PhysicsHelp.GetPosition(x / Hundredths, z / Hundredths);

    /// <summary>
    /// The scale is a diameter, hence the doubling: a radius of 150 gives a sphere scaled to 3.
    /// </summary>
    private void Draw(S2CMwarDebugPos marker) =>
        Make(Sphere, marker.color, OnGround(marker.px, marker.py), new Vector3(2 * marker.radius / Hundredths), MarkerSeconds);

    /// <summary>Draws the line level, at the height of its start.</summary>
    private void Draw(S2CMwarDebugLine line)
    {
        var from = OnGround(line.px1, line.py1);
        // The end borrows the height of the start, so the way has no vertical part.
        var way = new Vector3(line.px2 / Hundredths, from.Y, line.py2 / Hundredths) - from;
        // Without a direction, as when both ends coincide, there is nothing to turn the cube
        // along.
        if (Vectors.Normalize(way) == Vector3.Zero)
            return;

        var thickness = 2 * line.radius / Hundredths;
        // The cube sits halfway and is stretched along z, then turned so that z follows the way.
        // For x from 0 to 400 and a radius of 10, it is centred 2 units from the start and scaled
        // to (0.2, 0.2, 4). The turn must follow Make, which resets the rotation.
        Make(Cube, line.color, from + way / 2, new Vector3(thickness, thickness, way.Length()), line.time).Transform.LookAlong(way);
    }

    private void Draw(S2CMwarDebugWord word)
    {
        var marker = Make(Sphere, word.color, OnGround(word.px, word.py), new Vector3(WordMarkerSize), word.time);
        var label = marker.AddComponent<UI3DText>();
        // A message without text gives an empty label. The label is a component of the tiny
        // sphere, so it shares that object's lifetime.
        label.Text = Encoding.UTF8.GetString(word.word ?? []);
        (label.TextColor, label.FontSize) = (GetColor(word.color), (int)word.size);
        label.UpdatePosition(marker.Transform.Position, Vector3.Zero, Vector3.Zero);
    }

    /// <summary>Only circles have their time in milliseconds.</summary>
    private void Draw(S2CMwarDebugCircle circle)
    {
        // The size is already the full width and is not doubled like a radius: 500 gives 5 units.
        // The height keeps its scale of 1.
        var width = circle.size / Hundredths;
        Make(Circle, circle.color, OnGround(circle.px, circle.py), new Vector3(width, 1, width), circle.time / 1000f, "Tint Color");
    }

    private SceneObject Make(string path, uint color, Vector3 place, Vector3 size, float seconds, string colorProperty = "_Color")
    {
        // A missing template throws here, before anything is added to the scene.
        var template = Application.Assets.LoadBuiltIn<SceneObject>(path) ?? throw new FileNotFoundException("no built-in template " + path);
        var shape = EngineObject.Clone(template, MainGame.CoreObject!.Transform);
        shape.Transform.SetPose(place, Quaternion.Identity);
        shape.Transform.LocalScale = size;
        // A template without a renderer or material keeps its own colour instead of failing. The
        // property name must be one that the template's material uses, which is why circles pass
        // another.
        shape.GetComponentInChildren<Renderer>()?.Material?.SetColor(colorProperty, GetColor(color));
        shape.AddComponent<DelayDestroyComponent>().DelayTime = seconds;
        return shape;
    }
}
