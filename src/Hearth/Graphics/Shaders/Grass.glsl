// Thousands of tufts, each with its own two colours. They are up to 1 high, lit like the ground below them (_Marks and _Area
// are the ground's), sway in gusts, and sink into the ground towards _FadeEnd.

#define SHADED
#define LEAVES
PASS vec4 lit; // w = fog

#include "Light.glsl"

#ifdef VERTEX

layout(location = 0) in vec3 inPosition;
layout(location = 3) in vec4 inColor;

void main()
{
    int record = recordStart();
    readRegisters(record);
    vec3 root = posed(record, vec3(0.0));
    float end = _FadeEnd * ranges.y, up = clamp(inPosition.y, 0.0, 1.0);
    vec3 world = posed(record, inPosition * (1.0 - smoothstep(0.65 * end, end, distance(root, eye.xyz))));
    float bend = up * max(world.y - root.y, 0.0);

    float gust = sin(dot(root.xz, vec2(0.22, 0.13)) - TURNS(200.0) + sin(root.z * 0.31) * 1.4) * 0.5 + 0.5;
    float flutter = sin(TURNS(500.0) + dot(world.xz, vec2(3.1, 2.3)));
    world.xz += vec2(0.86, 0.5) * (bend * _Wind * (gust * gust + 0.18 * flutter));
    gl_Position = project(world);

    // Without a colour for the foot, its red is -1.
    vec3 foot = _BottomColor_DIY.r < 0.0 ? _TopColor_DIY.rgb * 0.7 : _BottomColor_DIY.rgb;
    vec3 shown = mix(foot, _TopColor_DIY.rgb * (0.96 + 0.1 * gust * gust), up) * inColor.rgb;
    vec4 marks = textureLod(_Marks, (world.xz - _Area.xy) * _Area.zw, 0.0);
    vec3 light = fallingLight(world, vec3(0.0, 1.0, 0.0), 0, 1.0) * marks.g + lights[1].rgb * (_Sun * marks.r * (0.5 + 0.5 * marks.g));
    lit = vec4(toShown(soften(toLinear(shown) * light)), fogAt(world));
}

#else

void main()
{
    result = vec4(mix(lookedUp(lit.rgb), fogColor.rgb, lit.w), 1.0);
}
#endif
