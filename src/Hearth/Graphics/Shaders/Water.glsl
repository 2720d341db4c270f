// A lake, with long slow ripples that reflect the sky, and the scene if a mirror's camera has drawn it.
//   SHORE      _Shore covers the map at _Area: red is sunlight, green the depth, blue the dapples of light on the water
//   SIMPLE     reflects only the sky                        STILL      has no ripples
//   WAVES      a swell of _Swell units moves the corners    SOFTEDGES  is clear where it is less than _EdgeDepth deep

PASS vec3 world;
PASS vec4 seen;
flat PASS int lightBits;

#ifdef WAVES
// Offset of a point on the surface by two trains of waves, in which it moves in circles.
vec3 swell(vec2 place)
{
    vec2 first = vec2(0.26, -0.97), second = vec2(-0.77, -0.64);
    float a = dot(first, place) * 0.55 - TURNS(140.0), b = dot(second, place) * 0.83 - TURNS(180.0);
    vec2 along = first * cos(a) * 0.6 + second * cos(b) * 0.4;
    return vec3(along.x, sin(a) * 0.6 + sin(b) * 0.4, along.y) * _Swell;
}
#endif

#ifdef VERTEX

layout(location = 0) in vec3 inPosition;

void main()
{
    int record = recordStart();
    readRegisters(record);
    world = posed(record, inPosition);
#if defined(WAVES) && LEVEL > 1
#ifdef SHORE
    // The shallows stay calm, or they would flood the shore and anything that floats there.
    world += swell(world.xz) * smoothstep(0.6, 0.85, textureLod(_Shore, (world.xz - _Area.xy) * _Area.zw, 0.0).g);
#else
    world += swell(world.xz);
#endif
#endif
    lightBits = extrasOf(record).lightBits;
    seen = project(world);
    gl_Position = seen;
}

#else

#include "Noise.glsl"
#include "Backdrop.glsl"

// Difference of the noise over a step along x, and along y.
vec2 rise(vec3 at, float by, float steps)
{
    return vec2(noise(at + vec3(by, 0.0, 0.0), steps), noise(at + vec3(0.0, by, 0.0), steps)) - noise(at, steps);
}

// Slope of the surface along x and z; ripples are longer along x than along z.
vec2 slope(vec2 place, float far)
{
#if LEVEL == 1 || defined(STILL)
    return vec2(0.0);
#else
    vec2 wide = place * vec2(0.55, 1.5);
    vec2 large = rise(vec3(wide * 0.7, SECONDS * 0.22), 0.35, 220.0);
    vec2 small = rise(vec3(wide * 2.6 + 9.0, SECONDS * 0.5), 0.4, 500.0);
    float near = 1.0 / (1.0 + far * 0.025);
    vec2 steep = (large * 0.16 + small * 0.1 * near) * _Ripples;
#ifdef WAVES
    steep += swell(place).xz * 0.3;
#endif
    return steep * near;
#endif
}

vec3 skyAt(vec3 d)
{
    float low = 1.0 - min(max(d.y, 0.0) * 1.3, 1.0);
    return mix(skyTop.rgb, skyHorizon.rgb, low * low * sqrt(low));
}

#if LEVEL > 1
// Reflections of the lights on the ripples; _WorldLightDir, if set, replaces the sun's direction.
vec3 glitter(vec3 mirrored)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 8; i++)
    {
        if (((lightBits >> i) & 1) == 0)
            continue;
        vec4 source = lights[i * 2];
        vec3 to = source.w > 0.0 ? source.xyz - world : i == 0 && _WorldLightDir.xyz != vec3(0.0) ? -_WorldLightDir.xyz : source.xyz;
        float strength = source.w > 0.0 ? clamp(1.0 - length(to) * source.w, 0.0, 1.0) : 1.0;
        sum += lights[i * 2 + 1].rgb * strength * pow(max(dot(mirrored, normalize(to)), 0.0), _Gloss) * 0.5;
    }
    return sum;
}
#endif

void main()
{
    vec3 way = eye.xyz - world;
    float far = length(way);
    vec2 tilt = slope(world.xz, far), place = seen.xy / seen.w * 0.5 + 0.5;
    vec3 n = normalize(vec3(-tilt.x, 1.0, -tilt.y)), toEye = way / far;
    vec3 mirrored = reflect(-toEye, n), reflected = skyAt(mirrored);
#ifndef SIMPLE
    vec4 image = texture(_ReflectionTex, clamp(place + tilt * vec2(0.25, 0.7), 0.002, 0.998));
    reflected = mix(reflected, image.rgb / max(image.a, 0.004), image.a);
#endif

    // Water reflects nearly everything at flat angles, and shows its own colour from above.
    float flat_ = 1.0 - max(dot(n, toEye), 0.0);
    float part = 0.10 + 0.82 * flat_ * flat_ * flat_;
#ifdef SHORE
    vec3 shore = texture(_Shore, (world.xz + tilt * 3.0 - _Area.xy) * _Area.zw).rgb;
    vec3 body = mix(mix(_Bed.rgb, _Shallow.rgb, min(shore.g * 3.0, 1.0)), _Color.rgb, max(shore.g * 1.5 - 0.5, 0.0));
    body *= (0.78 + 0.22 * shore.r) * (0.94 + 0.12 * shore.b);
    // Thin bright lines run up to the shore, one after the other.
    float wave = abs(fract(shore.g * 9.0 + shore.b * 0.8 + SECONDS * 0.12) - 0.5);
    float foam = clamp(1.6 - wave * 22.0, 0.0, 1.0) * clamp(1.3 - shore.g * 3.2, 0.0, 1.0) * clamp(shore.b * 3.0 - 0.8, 0.0, 1.0);
    body = mix(body, skyHorizon.rgb, max(foam * 0.55, clamp(1.3 - shore.g * 14.0, 0.0, 0.55)));
    part = mix(part, 1.0, _Mirror) * min(shore.g * 5.0, 1.0);
#else
    vec3 body = mix(_Shallow.rgb, _Color.rgb, smoothstep(2.0, 24.0, far));
#endif
    vec3 shown = mix(body, reflected, part);
#if LEVEL > 1
    shown = toShown(toLinear(shown) + glitter(mirrored));
#endif
    shown = withFog(shown, world);
#ifdef SOFTEDGES
    // Along smoothed outlines the depth may belong to something in front, and at the horizon it is too coarse.
    float deep = abs(world.y - pointBehind(place).y) + max(far - 80.0, 0.0) * 0.01;
    shown = mix(colorBehind(place).rgb, shown, smoothstep(0.0, _EdgeDepth, deep));
#endif
    result = vec4(shown, 1.0);
}
#endif
