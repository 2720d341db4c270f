// Smooth random values in space, 0 to 1.

float hash3(vec3 p)
{
    p = fract(p * 0.3183099 + vec3(0.71, 0.113, 0.419));
    p *= 17.0;
    return fract(p.x * p.y * p.z * (p.x + p.y + p.z));
}

// Blends the values at the corners of a cell; a and b are its lowest and highest corner.
float mixCorners(vec3 a, vec3 b, vec3 f)
{
    f = f * f * (3.0 - 2.0 * f);
    return mix(
        mix(mix(hash3(a), hash3(vec3(b.x, a.yz)), f.x), mix(hash3(vec3(a.x, b.y, a.z)), hash3(vec3(b.xy, a.z)), f.x), f.y),
        mix(mix(hash3(vec3(a.xy, b.z)), hash3(vec3(b.x, a.y, b.z)), f.x), mix(hash3(vec3(a.x, b.yz)), hash3(b), f.x), f.y),
        f.z);
}

float noise(vec3 p)
{
    vec3 cell = floor(p);
    return mixCorners(cell, cell + 1.0, fract(p));
}

// Noise that repeats along z after a whole number of steps.
float noise(vec3 p, float steps)
{
    vec3 cell = floor(p);
    // Without the halves, rounding could turn a multiple of the steps into the last step instead of 0.
    vec2 z = mod(vec2(cell.z, cell.z + 1.0) + 0.5, steps) - 0.5;
    return mixCorners(vec3(cell.xy, z.x), vec3(cell.xy + 1.0, z.y), fract(p));
}
