// The look of fired clay: the drips of its glaze, and bumps that the mesh does not have.

#include "Noise.glsl"

float hash(float n)
{
    n = fract(n * 0.1031 + 0.37);
    n *= n + 33.33;
    return fract(n * (n + n));
}

#ifdef GLAZED
// How far the glaze has run down at a place around the pot, 0 to 1: drips of different lengths with round ends, and
// soft shoulders between them.
float drip(float around)
{
    float cell = floor(around), chance = hash(cell);
    float from = abs(around - cell - 0.5);
    float width = 0.26 + 0.12 * hash(cell + 31.0);
    float length = 0.18 + 0.82 * chance * (0.4 + 0.6 * chance);
    float shoulder = 0.3 * length;
    if (from < width)
        return shoulder + (length - shoulder) * sqrt(1.0 - from * from / (width * width));
    float part = (0.5 - from) / (0.5 - width);
    return shoulder * part * part;
}

// Distance from the glaze's edge, in units of its alpha; above 0 = glazed.
float glazeDepth()
{
    return glaze.a - (0.58 - 0.40 * drip(uv.x * _Drips));
}
#endif

#ifdef CLAY
#if LEVEL > 2
// Tilts the normal as if the surface were raised by a height, using the differences between neighbouring pixels.
vec3 tilt(vec3 n, float height)
{
    vec3 dx = dFdx(world), dy = dFdy(world);
    vec3 a = cross(dy, n), b = cross(n, dx);
    float area = dot(dx, a);
    vec3 slope = sign(area) * (dFdx(height) * a + dFdy(height) * b);
    // Limits the slope, since a step between two pixels is not a steep wall.
    slope *= min(1.0, 0.45 * abs(area) / max(length(slope), 1e-9));
    return normalize(abs(area) * n - slope);
}
#endif

#endif
