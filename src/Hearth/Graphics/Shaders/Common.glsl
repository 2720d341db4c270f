// Shared by all sources. The program builder adds before it: the version, LEVEL (1 = cheap to 4), REGISTERS (the length
// of P), the features, and a name for each property of the shader ("#define _Color P[0]").

layout(std140) uniform View
{
    mat4 viewProjection;
    vec4 eye;            // w = seconds
    vec4 forward;        // w = 1 for an orthographic camera
    vec4 fogColor;       // as displayed; w = fog on
    vec4 fogRange;       // start, 1 / length, size of a pixel in clip units
    vec4 ambientSky;
    vec4 ambientGround;
    vec4 skyTop;         // as displayed
    vec4 skyHorizon;
    vec4 lights[16];     // in pairs: position (w = 1 / range) or direction (w = 0), then colour
    mat4 shadowProjection;
    vec4 shadowTint;     // w = width of the edges in the shadow's picture
    vec4 ranges;         // distance at which shadows end; factor for distances of detail
    vec4 leafUp;         // the scene's tones
    vec4 leafDown;
    vec4 figureTone;
    vec4 figureBack;
    vec4 terminators;    // middle and width of the change from light to shade: on things, then on figures
    vec4 subject;        // what must stay in sight; w = radius around it
};

// Time restarts at 0 after 1000 seconds. All movements must then be back at their start, or they would jump: waves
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

// Colours are stored as displayed, but light must be added up in linear values.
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

// How much fog hides a place, 0 to 1.
float fogAt(vec3 place)
{
    float part = clamp((distance(place, eye.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0);
    return part * part * (3.0 - 2.0 * part) * fogColor.w;
}

#ifdef VERTEX
uniform samplerBuffer data;
uniform int firstRecord;

// A record has four rows for pose, bones and lights, then the registers.
int recordStart() { return firstRecord + gl_InstanceID * (4 + REGISTERS); }

// The fourth row of a record, after the three of its pose.
struct Extras
{
    int firstBone;  // start of its bones in the data
    int lightBits;  // one bit for each light that reaches it
    float drawn;    // 1 if its texture was drawn by a camera
    float shadowed; // 1 if the projector's shadow falls on it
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

// Moves a point of the mesh to world space.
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

// Replaces a colour by that in the scene's table.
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
