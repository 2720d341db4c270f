// The ground. Its colour comes from the mesh; baked light and paths come from one texture for the whole map.
//   _Marks    red: sun, green: sky, blue: bare earth from 0.5 on, alpha: paving from 0.5 on; _Area is its corner and 1 / size
//   _Detail   repeats every 8 units. Red: grass, green: earth, blue: paving stones, alpha: one value for each stone
// Where the mesh's alpha is 0, only its own colour shows, as on buildings and plants.

#define SHADED
PASS vec3 world;
PASS vec4 color;
PASS vec3 sunLight;
PASS vec4 skyLight; // w = fog
#if LEVEL > 1
flat PASS int lampBits;
flat PASS float shadowed;
#endif

#include "Light.glsl"

#ifdef VERTEX

layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec3 inNormal;
layout(location = 3) in vec4 inColor;

void main()
{
    int record = recordStart();
    readRegisters(record);
    vec4 x = texelFetch(data, record), y = texelFetch(data, record + 1), z = texelFetch(data, record + 2);
    Extras extras = extrasOf(record);
    vec4 p = vec4(inPosition, 1.0);
    world = vec3(dot(x, p), dot(y, p), dot(z, p));
    vec3 n = normalize(vec3(dot(x.xyz, inNormal), dot(y.xyz, inNormal), dot(z.xyz, inNormal)));
    gl_Position = project(world);
    color = inColor;

    // The first light is the sun. Even a low sun lights level ground, or its long shadows would be invisible.
    float facing = clamp(1.0 + (dot(n, lights[0].xyz) - lights[0].y) * 1.15, 0.0, 1.5);
    sunLight = lights[1].rgb * facing * _Sun;
    skyLight = vec4(fallingLight(world, n, 0, 1.0), fogAt(world));
#if LEVEL > 1
    lampBits = extras.lightBits & ~1;
    shadowed = extras.shadowed;
#endif
}

#else

#include "Shadow.glsl"

void main()
{
#if LEVEL == 1
    // Software drawing needs as long to choose a mipmap as to read it.
    vec4 marks = textureLod(_Marks, (world.xz - _Area.xy) * _Area.zw, 0.0);
#else
    vec4 marks = texture(_Marks, (world.xz - _Area.xy) * _Area.zw, -1.0);
#endif
    vec4 detail = texture(_Detail, world.xz * 0.125, -0.6);

    vec3 grass = color.rgb * (0.8 + 0.4 * mix(detail.g, detail.r, color.a));
    float bare = (marks.b - 0.5) * 4.0 - (detail.r - 0.5) * 0.9;
    vec3 earth = _Earth.rgb * (0.8 + 0.4 * detail.g) * (0.9 + 0.1 * clamp(bare * 1.2, 0.0, 1.0));
    float stone = clamp(detail.b * 5.0 - 1.0, 0.0, 1.0) * clamp((marks.a - 0.4 - 0.3 * detail.a) * 90.0, 0.0, 1.0);
    vec3 paving = mix(_Stone.rgb, _OtherStone.rgb, detail.a) * (0.62 + 0.45 * detail.b);
    vec3 shown = mix(grass, earth, clamp(bare * 14.0, 0.0, 1.0) * color.a);
    shown *= 1.0 - 0.14 * clamp(marks.a * 6.0 - 3.0, 0.0, 1.0) * color.a;
    shown = mix(shown, paving, stone * color.a);
    // Water is at height 0 and wets its shore.
    shown *= 0.84 + 0.16 * clamp(world.y * 12.0 - 0.6 + detail.g, 0.0, 1.0);

    vec3 light = skyLight.rgb * marks.g + sunLight * (marks.r * (0.5 + 0.5 * marks.g));
#if LEVEL > 1
    // Weakens the projected shadow where baked shadow already darkens the ground.
    if (shadowed > 0.5)
        light *= mix(vec3(1.0), projectedShadow(world), 0.35 + 0.65 * marks.r);
    if (lampBits != 0)
        light += fallingLight(world, vec3(0.0, 1.0, 0.0), lampBits, 0.0);
#endif
    result = vec4(mix(lookedUp(toShown(soften(toLinear(shown) * light))), fogColor.rgb, skyLight.w), 1.0);
}
#endif
