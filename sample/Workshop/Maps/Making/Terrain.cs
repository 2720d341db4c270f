using System.Numerics;
using Hearth;

namespace Workshop;

/// <summary>Lays a net of triangles over hills: fine where people walk, ever wider towards the horizon.</summary>
internal static class Terrain
{
    private const float Widening = 1.25f;

    /// <param name="fine">Area in which the net is fine.</param>
    public static Shape Spread(Rect fine, Func<float, float, float> heightAt, float step = 1.25f, float widestStep = 11, float horizon = 250)
    {
        var (xs, zs) = (Lines(fine.X, fine.XMax, step, widestStep, horizon), Lines(fine.Y, fine.YMax, step, widestStep, horizon));
        var places = new Vector3[xs.Length * zs.Length];
        for (var i = 0; i < places.Length; i++)
        {
            var (x, z) = (xs[i % xs.Length], zs[i / xs.Length]);
            places[i] = new Vector3(x, heightAt(x, z), z);
        }
        var mesh = new Mesh { Positions = places, Triangles = [.. Triangles(places, xs.Length)] };
        mesh.ComputeNormals();
        return new Shape(
            [.. places.Select((place, i) => new Corner(place, mesh.Normals[i], default, Color.White, default, default))], mesh.Triangles);
    }

    /// <summary>Cuts each square along its more level diagonal, so that banks and ridges have no teeth.</summary>
    private static IEnumerable<int> Triangles(Vector3[] places, int columns) => Enumerable.Range(0, places.Length - columns)
        .Where(a => a % columns < columns - 1)
        .SelectMany(a =>
        {
            var (b, c, d) = (a + columns, a + columns + 1, a + 1);
            return Math.Abs(places[a].Y - places[c].Y) < Math.Abs(places[b].Y - places[d].Y) ? new[] { a, b, c, a, c, d } : [a, b, d, b, c, d];
        });

    private static float[] Lines(float from, float to, float fineStep, float widestStep, float horizon)
    {
        var lines = new List<float>();
        for (var at = from; at <= to; at += fineStep)
            lines.Add(at);
        for (var step = fineStep * Widening; lines[0] > -horizon || lines[^1] < horizon; step = Math.Min(step * Widening, widestStep))
        {
            lines.Insert(0, lines[0] - step);
            lines.Add(lines[^1] + step);
        }
        return [.. lines];
    }
}
