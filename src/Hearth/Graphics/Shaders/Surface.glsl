// Meshes, ribbons and particles. Features:
//   CLAY      lit, with a glaze that runs down in drips     LIT       lit, plain
//   HULL      slightly enlarged mesh, for an outline        DISSOLVE  dries out and crumbles
//   STONE     turns into stone                              GREYTEX   shows the texture in grey
//   CUTOUT    leaves out pixels with alpha below 0.5        CLIPPED   cut off by a rectangle in world units
//   DEPTH     writes its depth, for shadows
//   YIELDING  bends away from a point, like reeds from a person walking through them
//   THINNING  dissolves into dots near the camera and in front of its subject, so that it hides nobody
//   LEAVES    uses the scene's tones for leaves             PLAIN     one colour, regardless of the mesh
//   MIRROR    shows the picture of a mirror's camera        HAZE      shows the picture behind it, trembling
//   PROJECTED darkens places where a light's camera has seen something
//   NOFOG     shines through fog                            FACING    fades where it is seen from the side
// SKINNED is set for meshes with bones, GLAZED for clay whose mesh has a glaze anywhere, LIGHTMAPPED where baked light falls.

PASS vec3 world;
PASS vec2 uv;
PASS vec4 color;
#if defined(CLAY) || defined(LIT)
#define SHADED
PASS vec3 normal;
#if LEVEL == 1
PASS vec4 light; // w = fog
#ifdef HAS_RimOffset
PASS vec3 flash;
#endif
#ifdef CLAY
PASS vec3 shine;
#endif
#else
flat PASS int lightBits;
flat PASS float shadowed;
#endif
#endif
#if defined(MIRROR) || defined(HAZE)
#define ON_SCREEN
PASS vec4 seen;
#endif
#ifdef GLAZED
PASS vec4 glaze;
#endif
#ifdef LIGHTMAPPED
PASS vec2 lightUv;
#endif
#if defined(DISSOLVE) || defined(STONE) || defined(CLAY)
#define LOCAL
PASS vec3 local;
#endif

#include "Light.glsl"

#ifdef VERTEX

layout(location = 0) in vec3 inPosition;
layout(location = 1) in vec3 inNormal;
layout(location = 2) in vec2 inUv;
layout(location = 3) in vec4 inColor;
layout(location = 4) in vec4 inGlaze;
#ifdef SKINNED
layout(location = 5) in uvec4 inBones;
layout(location = 6) in vec4 inWeights;
#endif
#ifdef LIGHTMAPPED
layout(location = 7) in vec2 inLightUv;
uniform vec4 lightmapPlace;
#endif

void main()
{
    int record = recordStart();
    readRegisters(record);
    vec4 x = texelFetch(data, record), y = texelFetch(data, record + 1), z = texelFetch(data, record + 2);
    Extras extras = extrasOf(record);
#ifdef SKINNED
    x = y = z = vec4(0.0);
    for (int i = 0; i < 4; i++)
    {
        float weight = inWeights[i];
        if (weight <= 0.0)
            break;
        int bone = extras.firstBone + int(inBones[i]) * 3;
        x += texelFetch(data, bone) * weight;
        y += texelFetch(data, bone + 1) * weight;
        z += texelFetch(data, bone + 2) * weight;
    }
#endif
    vec4 p = vec4(inPosition, 1.0);
    world = vec3(dot(x, p), dot(y, p), dot(z, p));
    vec3 n = normalize(vec3(dot(x.xyz, inNormal), dot(y.xyz, inNormal), dot(z.xyz, inNormal)) + vec3(0.0, 1e-6, 0.0));
#ifdef YIELDING
    vec3 away = world - _CenterPositionWS.xyz;
    float apart = length(away.xz) + 0.05;
    world.xz += away.xz / apart * (clamp(away.y, 0.0, 1.5) * 0.5 * (1.0 - smoothstep(0.0, _Reach, apart)));
#endif
    gl_Position = project(world);
#ifdef ON_SCREEN
    seen = gl_Position;
#endif

#ifdef HULL
    // The outline has the same width on the screen at any distance, but at most 0.06 units in the world.
    vec4 tip = project(world + n * 0.01);
    vec2 outwards = (tip.xy / tip.w - gl_Position.xy / gl_Position.w) / PIXEL;
    float reach = max(length(outwards), 1e-6);
    gl_Position.xy += outwards / reach * min(_OutlineWidth, reach * 6.0) * PIXEL * gl_Position.w;
#endif

#ifdef _MainTex_ST
    uv = inUv * _MainTex_ST.xy + _MainTex_ST.zw;
#else
    uv = inUv;
#endif
    color = inColor;
#ifdef FACING
    color.a *= clamp(dot(n, towardsEye()) * 2.0 - 0.5, 0.0, 1.0);
#endif
#ifdef LIGHTMAPPED
    lightUv = inLightUv * lightmapPlace.xy + lightmapPlace.zw;
#endif
#ifdef SHADED
    normal = n;
#if LEVEL == 1
    light = vec4(fallingLight(world, n, extras.lightBits, inColor.a), fogAt(world));
#ifdef HAS_RimOffset
    flash = hitFlash(n, _HitPosition.xyz) * max(_RimOffset, 0.0) * _RimOffset;
#endif
#ifdef CLAY
    shine = gloss(n, towardsEye(), extras.lightBits);
#endif
#else
    lightBits = extras.lightBits;
    shadowed = extras.shadowed;
#endif
#endif
#ifdef GLAZED
    glaze = inGlaze;
#endif
#ifdef LOCAL
    local = inPosition;
#endif
}

#else

#include "Clay.glsl"
#include "Shadow.glsl"

#ifdef LIGHTMAPPED
uniform sampler2D lightmap;
#endif

void main()
{
#ifdef CLIPPED
    if (_UseClipRect + _CLIP_RECT > 0.5
        && (any(lessThan(world.xy, _ClipRect.xy)) || any(greaterThan(world.xy, _ClipRect.zw))))
        discard;
#endif
#if defined(THINNING) || defined(HAS_Faded)
    float scatter = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
#endif
#ifdef HAS_Faded
    if (scatter < _Faded)
        discard;
#endif
#ifdef THINNING
    vec3 here = world - eye.xyz, sight = subject.xyz - eye.xyz;
    float part = dot(here, sight) / dot(sight, sight);
    bool before = part > 0.0 && part < 0.96 && distance(here, sight * part) < part * subject.w * (0.7 + 0.6 * scatter);
    float clearTo = subject.w > 0.0 ? min(_ClearTo, length(sight) - subject.w) : _ClearTo;
    if (before || length(here) < clearTo + scatter * 0.9)
        discard;
#endif
#ifdef HULL
    result = vec4(withFog(_OutlineColor.rgb, world), _OutlineColor.a);
    return;
#endif
#ifdef DEPTH
    result = vec4(gl_FragCoord.z, 0.0, 0.0, 1.0);
    return;
#endif
#ifdef PLAIN
    result = _Color;
    return;
#endif
#ifdef PROJECTED
    vec3 inLight = (_LightCameraMVP * vec4(world, 1.0)).xyz;
    float within = clamp((1.0 - max(abs(inLight.x), abs(inLight.y))) * 8.0, 0.0, 1.0) * step(0.0, inLight.z);
    result = vec4(withFog(_Color.rgb, world), _Color.a * within * texture(_ShadowTexture, inLight.xy * 0.5 + 0.5).a);
    return;
#endif
#if defined(CLAY) && !defined(TEXTURED)
    vec4 picture = vec4(1.0);
#else
    vec4 picture = texture(_MainTex, uv);
#endif
#ifdef HAZE
    vec3 rising = world.xzy * 2.5 - vec3(0.0, 0.0, SECONDS * 3.0);
    vec2 tremble = (vec2(noise(rising, 3000.0), noise(rising + 17.0, 3000.0)) - 0.5) * _Strength * picture.a / seen.w;
    vec4 behind = texture(_DistortionRT, seen.xy / seen.w * 0.5 + 0.5 + tremble);
    result = vec4(behind.rgb * _Color.rgb, min(picture.a * 3.0, 1.0) * _Color.a * float(textureSize(_DistortionRT, 0).x > 1));
    return;
#endif
#ifdef GREYTEX
    picture.rgb = vec3(grey(picture.rgb));
#endif
    vec4 shown = picture * _Color;
#ifdef HAS_TintColor
    shown *= TintColor;
#endif
#if defined(SHADED)
    shown.rgb *= color.rgb;
#else
    shown *= color;
#endif
#ifdef MIRROR
    // The reflection covers the floor's own colour, and both fade with the main texture.
    vec4 image = texture(_ReflectionTex, seen.xy / seen.w * 0.5 + 0.5);
    image.a *= _Strength;
    float cover = image.a + _Color.a * (1.0 - image.a);
    shown = vec4((image.rgb * image.a + shown.rgb * _Color.a * (1.0 - image.a)) / max(cover, 0.004), cover * picture.a);
#endif
#ifdef CUTOUT
    if (shown.a < 0.5)
        discard;
#endif

#ifdef SHADED
    vec3 n = normalize(normal);
    vec3 body = toLinear(shown.rgb);

#ifdef DISSOLVE
    float gone = 1.0 - _Progress;
    float grain = noise(local * 9.0) * 0.7 + noise(local * 27.0) * 0.3;
    float left = grain - gone * 1.15 + 0.1;
    if (left < 0.0)
        discard;
    body = mix(body, vec3(0.52, 0.46, 0.38) * (0.6 + 0.6 * grain), min(gone * 3.0, 0.8));
    body *= smoothstep(0.0, 0.06, left) * 0.6 + 0.4;
#endif
#ifdef STONE
    float turned = 1.0 - _StoneProgress;
    float crack = noise(local * 7.0) * 0.65 + noise(local * 23.0) * 0.35;
    float stone = smoothstep(0.0, 0.12, turned * 1.2 - crack);
    body = mix(body, vec3(0.36, 0.34, 0.31) * (0.55 + 0.8 * crack), stone);
#endif

    float glazed = 0.0, height = 0.0;
#ifdef GLAZED
    float depth = glazeDepth();
    float soft = max(fwidth(depth), 0.004);
    glazed = smoothstep(-soft, soft, depth) * step(0.004, glaze.a) * _Glaze;
#ifdef STONE
    glazed *= 1.0 - stone;
#endif
#ifdef DISSOLVE
    glazed *= max(0.0, 1.0 - gone * 4.0);
#endif
    // Glaze gathers in a thick dark bead at the end of a drip.
    vec3 coat = toLinear(glaze.rgb) * (0.72 + 0.28 * smoothstep(0.0, 0.10, depth));
    height = smoothstep(0.0, 0.07, depth) * 0.012;
#endif
#if defined(CLAY) && LEVEL > 2
    // Adds rings left by the potter's fingers, and specks in the clay; far away they would only flicker.
    vec3 step_ = fwidth(local) * 60.0;
    float near = _Grain * clamp(1.6 - max(step_.x, max(step_.y, step_.z)), 0.0, 1.0);
    float rings = near * sin(local.y * 70.0 + 2.0 * noise(local * 6.0));
    float speck = near * smoothstep(0.80, 0.86, noise(local * 60.0));
    body *= 1.0 + 0.035 * rings - 0.12 * speck;
    n = tilt(n, height + rings * 0.0007 * (1.0 - glazed));
#endif
#ifdef GLAZED
    body = mix(body, coat, glazed);
#endif

#if LEVEL == 1
    vec3 lit = body * light.rgb;
#else
    vec3 lit = body * fallingLight(world, n, lightBits, color.a);
    if (shadowed > 0.5)
        lit *= projectedShadow(world);
#endif
#ifdef LIGHTMAPPED
    vec3 baked = texture(lightmap, lightUv).rgb * 2.0;
    lit *= baked * baked;
#endif
#ifdef CLAY
#if LEVEL > 1
    vec3 shine = gloss(n, towardsEye(), lightBits);
#endif
    lit += shine * (glazed + (1.0 - glazed) * 0.06) * (0.4 + 0.6 * color.a);
#endif
#ifdef HAS_Glow
    lit += body * _Glow;
#endif
#if defined(HAS_RimOffset) && LEVEL == 1
    lit += flash;
#elif defined(HAS_RimOffset)
    if (_RimOffset > 0.0)
        lit += hitFlash(n, _HitPosition.xyz) * _RimOffset * _RimOffset;
#endif
    shown.rgb = lookedUp(toShown(soften(lit)));
#endif

#ifdef HAS_Grey
    shown.rgb = mix(vec3(grey(shown.rgb)), shown.rgb, _Grey);
#endif
#if defined(SHADED) && LEVEL == 1
    result = vec4(mix(shown.rgb, fogColor.rgb, light.w), shown.a);
#else
    result = vec4(withFog(shown.rgb, world), shown.a);
#endif
}
#endif
