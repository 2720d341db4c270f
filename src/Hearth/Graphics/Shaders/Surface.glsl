// Meshes, ribbons and particles. Features:
//   CLAY      lit, with a glaze that runs down in drips     LIT       lit, plain
//   HULL      the mesh blown up a little: an outline        DISSOLVE  dries out and crumbles
//   STONE     turns into stone                              GREYTEX   shows the picture in grey
//   CUTOUT    leaves out what is nearly transparent         CLIPPED   cut off by a rectangle in world units
// SKINNED is set for meshes with bones.

PASS vec3 world;
PASS vec2 uv;
PASS vec4 color;
#if defined(CLAY) || defined(LIT)
#define SHADED
PASS vec3 normal;
#if LEVEL == 1
PASS vec3 light;
#else
flat PASS int lightBits;
#endif
#endif
#ifdef CLAY
PASS vec4 glaze;
#endif
#if defined(DISSOLVE) || defined(STONE) || defined(CLAY)
#define LOCAL
PASS vec3 local;
#endif

#ifdef SHADED
// What falls on a surface: matt clay lets light reach a little round the corner.
vec3 fallingLight(vec3 place, vec3 n, int bits, float open)
{
    vec3 sum = mix(ambientGround.rgb, ambientSky.rgb, n.y * 0.5 + 0.5) * open;
    for (int i = 0; i < 8; i++)
    {
        if ((bits >> i) == 0)
            break;
        if (((bits >> i) & 1) == 0)
            continue;
        vec4 source = lights[i * 2];
        vec3 way = source.xyz;
        float strength = 1.0;
        if (source.w > 0.0)
        {
            way -= place;
            float reach = length(way);
            strength = clamp(1.0 - reach * source.w, 0.0, 1.0);
            strength *= strength;
            way /= max(reach, 1e-4);
        }
        float facing = clamp((dot(n, way) + 0.2) / 1.2, 0.0, 1.0);
        sum += lights[i * 2 + 1].rgb * (facing * facing * strength * (0.6 + 0.4 * open));
    }
    return sum;
}
#endif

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

void main()
{
    int record = recordStart();
    readRegisters(record);
    vec4 x = texelFetch(data, record), y = texelFetch(data, record + 1), z = texelFetch(data, record + 2);
    vec4 more = texelFetch(data, record + 3);
#ifdef SKINNED
    x = y = z = vec4(0.0);
    for (int i = 0; i < 4; i++)
    {
        float weight = inWeights[i];
        if (weight <= 0.0)
            break;
        int bone = int(more.x) + int(inBones[i]) * 3;
        x += texelFetch(data, bone) * weight;
        y += texelFetch(data, bone + 1) * weight;
        z += texelFetch(data, bone + 2) * weight;
    }
#endif
    vec4 p = vec4(inPosition, 1.0);
    world = vec3(dot(x, p), dot(y, p), dot(z, p));
    vec3 n = normalize(vec3(dot(x.xyz, inNormal), dot(y.xyz, inNormal), dot(z.xyz, inNormal)) + vec3(0.0, 1e-6, 0.0));
    gl_Position = project(world);

#ifdef HULL
    // The same width on the screen at any distance, but never fatter than the thing itself.
    vec4 tip = project(world + n * 0.01);
    vec2 outwards = (tip.xy / tip.w - gl_Position.xy / gl_Position.w) / fogRange.zw;
    float reach = max(length(outwards), 1e-6);
    gl_Position.xy += outwards / reach * min(_OutlineWidth, reach * 6.0) * fogRange.zw * gl_Position.w;
#endif

#ifdef _MainTex_ST
    uv = inUv * _MainTex_ST.xy + _MainTex_ST.zw;
#else
    uv = inUv;
#endif
    color = inColor;
#ifdef SHADED
    normal = n;
#if LEVEL == 1
    light = fallingLight(world, n, int(more.y), inColor.a);
#else
    lightBits = int(more.y);
#endif
#endif
#ifdef CLAY
    glaze = inGlaze;
#endif
#ifdef LOCAL
    local = inPosition;
#endif
}

#else

float hash(float n) { return fract(sin(n * 127.1) * 43758.5453); }

float hash3(vec3 p)
{
    p = fract(p * 0.3183099 + vec3(0.71, 0.113, 0.419));
    p *= 17.0;
    return fract(p.x * p.y * p.z * (p.x + p.y + p.z));
}

float noise(vec3 p)
{
    vec3 i = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(
        mix(mix(hash3(i), hash3(i + vec3(1, 0, 0)), f.x), mix(hash3(i + vec3(0, 1, 0)), hash3(i + vec3(1, 1, 0)), f.x), f.y),
        mix(mix(hash3(i + vec3(0, 0, 1)), hash3(i + vec3(1, 0, 1)), f.x), mix(hash3(i + vec3(0, 1, 1)), hash3(i + vec3(1, 1, 1)), f.x), f.y),
        f.z);
}

#ifdef CLAY
// How far the glaze has run down at a place around the pot, 0 to 1: tongues of different length with round ends, and
// soft shoulders where two of them part.
float drip(float around)
{
    float cell = floor(around), chance = hash(cell);
    float from = abs(around - cell - 0.5);
    float width = 0.26 + 0.12 * hash(cell + 31.0);
    float length = 0.12 + 0.88 * chance * chance;
    float shoulder = 0.3 * length;
    if (from < width)
        return shoulder + (length - shoulder) * sqrt(1.0 - from * from / (width * width));
    float part = (0.5 - from) / (0.5 - width);
    return shoulder * part * part;
}

// Above 0 = glazed; the distance to the edge in the units of the glaze's alpha.
float glazeDepth()
{
    return glaze.a - (0.58 - 0.40 * drip(uv.x * _Drips) + 0.02 * sin(uv.x * 12.566));
}

#if LEVEL > 2
// Tilts the normal as if the surface were raised by a height, from how both change between neighbouring pixels.
vec3 tilt(vec3 n, float height)
{
    vec3 dx = dFdx(world), dy = dFdy(world);
    vec3 a = cross(dy, n), b = cross(n, dx);
    float area = dot(dx, a);
    vec3 slope = sign(area) * (dFdx(height) * a + dFdy(height) * b);
    return normalize(abs(area) * n - slope);
}
#endif

// The soft broad highlight of a lamp, and a thin bright rim where the sky is mirrored at a flat angle.
vec3 gloss(vec3 n, vec3 toEye, int bits)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 8; i++)
    {
        if ((bits >> i) == 0)
            break;
        if (((bits >> i) & 1) == 0)
            continue;
        vec4 source = lights[i * 2];
        vec3 way = source.w > 0.0 ? source.xyz - world : source.xyz;
        float strength = source.w > 0.0 ? clamp(1.0 - length(way) * source.w, 0.0, 1.0) : 1.0;
        float peak = max(dot(n, normalize(normalize(way) + toEye)), 0.0);
        float broad = peak * peak;
        broad *= broad;
        broad *= broad;
        broad *= broad;
        float sharp = broad * broad;
        sharp *= sharp;
        sum += lights[i * 2 + 1].rgb * (broad * 0.16 + sharp * sharp * 0.55) * strength;
    }
    float flat_ = 1.0 - max(dot(n, toEye), 0.0);
    float rim = flat_ * flat_;
    rim *= rim;
    vec3 mirrored = reflect(-toEye, n);
    vec3 sky = mix(toLinear(skyHorizon.rgb), toLinear(skyTop.rgb), clamp(mirrored.y, 0.0, 1.0));
    sky = mix(ambientGround.rgb * 0.5, sky, smoothstep(-0.25, 0.15, mirrored.y));
    return sum + sky * (0.05 + 0.6 * rim);
}
#endif

// Keeps bright places from burning out; the darker two thirds stay as they are.
vec3 soften(vec3 c) { return mix(c, 0.65 + 0.35 * (1.0 - exp((0.65 - c) / 0.35)), step(0.65, c)); }

void main()
{
#ifdef CLIPPED
    if (_UseClipRect + _CLIP_RECT > 0.5
        && (any(lessThan(world.xy, _ClipRect.xy)) || any(greaterThan(world.xy, _ClipRect.zw))))
        discard;
#endif
#ifdef HULL
    result = vec4(withFog(_OutlineColor.rgb, world), _OutlineColor.a);
    return;
#endif
    vec4 picture = texture(_MainTex, uv);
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

#ifdef CLAY
    float depth = glazeDepth();
    float soft = max(fwidth(depth), 0.004);
    float glazed = smoothstep(-soft, soft, depth) * step(0.004, glaze.a) * _Glaze;
#ifdef STONE
    glazed *= 1.0 - stone;
#endif
#ifdef DISSOLVE
    glazed *= max(0.0, 1.0 - gone * 4.0);
#endif
    // Glaze is thin at its upper edges and gathers in a darker bead at the end of a drip.
    float bead = 1.0 - smoothstep(0.0, 0.10, depth);
    vec3 coat = toLinear(glaze.rgb) * (1.0 - 0.28 * bead);
#if LEVEL > 2
    // Rings that fingers left on the wheel, and specks in the clay.
    float rings = sin(local.y * 70.0 + 2.0 * noise(local * 6.0));
    float speck = smoothstep(0.80, 0.86, noise(local * 60.0));
    body *= 1.0 + 0.035 * rings - 0.12 * speck;
    n = tilt(n, glazed * smoothstep(0.0, 0.07, depth) * 0.012 + rings * 0.0007 * (1.0 - glazed));
#endif
    body = mix(body, coat, glazed);
#endif

#if LEVEL == 1
    vec3 lit = body * light;
#else
    vec3 lit = body * fallingLight(world, n, lightBits, color.a);
#endif
#if defined(CLAY) && LEVEL > 1
    vec3 toEye = forward.w > 0.5 ? -forward.xyz : normalize(eye.xyz - world);
    lit += gloss(n, toEye, lightBits) * (glazed + (1.0 - glazed) * 0.06) * (0.4 + 0.6 * color.a);
#endif
#ifdef HAS_Glow
    lit += body * _Glow;
#endif
    shown.rgb = toShown(soften(lit));
#endif

#ifdef HAS_Grey
    shown.rgb = mix(vec3(grey(shown.rgb)), shown.rgb, _Grey);
#endif
    result = vec4(withFog(shown.rgb, world), shown.a);
}
#endif
