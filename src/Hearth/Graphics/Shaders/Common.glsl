// Shared by all sources. The program builder puts before it: the version, LEVEL (1 = cheap to 4), the features, and
// a name for each property of the shader ("#define _Color P[0]").

layout(std140) uniform View
{
    mat4 viewProjection;
    vec4 eye;            // w = seconds
    vec4 forward;        // w = 1 for a flat projection
    vec4 fogColor;       // as shown; w = fog on
    vec4 fogRange;       // start, 1 / length, size of a pixel in clip units
    vec4 ambientSky;
    vec4 ambientGround;
    vec4 skyTop;         // as shown
    vec4 skyHorizon;
    vec4 lights[16];     // in pairs: place (w = 0 direction, else 1 / range), colour
    mat4 shadowProjection;
    vec4 shadowTint;     // w = width of the edges in the shadow's picture
    vec4 ranges;         // where shadows end; factor for the distances of detail
    vec4 leafUp;         // the tones of a scene
    vec4 leafDown;
    vec4 figureTone;
    vec4 figureBack;
    vec4 terminators;    // middle and width of the turn from light to shade: on things, on figures
    vec4 subject;        // what must stay in sight; w = radius around it
};

// Time starts again at 0 after 1000 seconds. Whatever moves must then be back where it began, or it would jump: waves
// turn a whole number of times, and noise repeats after a whole number of steps.
#define SECONDS eye.w
#define TURNS(times) (SECONDS * (times) * 0.00628318531)
#define PIXEL fogRange.zw

#ifdef VERTEX
#define PASS out
#else
#define PASS in
#endif

#if REGISTERS > 0
flat PASS vec4 P[REGISTERS];
#endif

// Colours are written as they look; light adds up in linear values.
#if LEVEL == 1
vec3 toLinear(vec3 c) { return c * c; }

vec3 toShown(vec3 c) { return sqrt(clamp(c, 0.0, 1.0)); }
#else
vec3 toLinear(vec3 c) { return c * (c * (c * 0.305306011 + 0.682171111) + 0.012522878); }

vec3 toShown(vec3 c)
{
    vec3 a = sqrt(max(c, 0.0)), b = sqrt(a), d = sqrt(b);
    return clamp(0.662002687 * a + 0.684122060 * b - 0.323583601 * d - 0.0225411470 * c, 0.0, 1.0);
}
#endif

float grey(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

// How much of a place is hidden by fog, 0 to 1.
float fogAt(vec3 place)
{
    float part = clamp((distance(place, eye.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0);
    return part * part * (3.0 - 2.0 * part) * fogColor.w;
}

#ifdef VERTEX
uniform samplerBuffer data;
uniform int firstRecord;

// Pose, bones and lights, then the registers.
int recordStart() { return firstRecord + gl_InstanceID * (4 + REGISTERS); }

// The fourth row of a record, after the three of its pose.
struct Extras
{
    int firstBone;  // where its bones begin in the data
    int lightBits;  // one for each of the lights that reaches it
    float drawn;    // 1 when its picture is one that a camera made
    float shadowed; // 1 when the projector's shadow falls on it
};

Extras extrasOf(int record)
{
    vec4 row = texelFetch(data, record + 3);
    return Extras(int(row.x), int(row.y), row.z, row.w);
}

void readRegisters(int record)
{
#if REGISTERS > 0
    for (int i = 0; i < REGISTERS; i++)
        P[i] = texelFetch(data, record + 4 + i);
#endif
}

// A point of the mesh in the world.
vec3 posed(int record, vec3 point)
{
    vec4 p = vec4(point, 1.0);
    return vec3(dot(texelFetch(data, record), p), dot(texelFetch(data, record + 1), p), dot(texelFetch(data, record + 2), p));
}

vec4 project(vec3 world)
{
    vec4 p = viewProjection * vec4(world, 1.0);
    p.z = p.z * 2.0 - p.w;
    return p;
}
#else
layout(location = 0) out vec4 result;

#ifdef LOOKUP
uniform sampler3D lookUp;

// What the scene's table has in the place of a colour.
vec3 lookedUp(vec3 shown)
{
    vec3 size = vec3(textureSize(lookUp, 0));
    return texture(lookUp, (shown * (size - 1.0) + 0.5) / size).rgb;
}
#else
#define lookedUp(shown) (shown)
#endif

vec3 withFog(vec3 shown, vec3 world)
{
#ifdef NOFOG
    return shown;
#else
    return mix(shown, fogColor.rgb, fogAt(world));
#endif
}
#endif
