// The sky: two colours from the horizon upwards, haze around the sun, slow thin clouds, and stars when it is dark.

PASS vec3 way;

#ifdef VERTEX
uniform mat4 unproject;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    vec4 far = unproject * vec4(corner, 1.0, 1.0);
    // Not divided by w, which changes its sign in the slanted view of a mirror's camera.
    way = far.xyz - eye.xyz * far.w;
    gl_Position = vec4(corner, 1.0, 1.0);
}

#else

#include "Noise.glsl"

void main()
{
    vec3 d = normalize(way);
    float height = max(d.y, 0.0);
    float clear = 1.0 - pow(1.0 - min(height * 1.3, 1.0), 2.5);
    // A plain mix of cream and blue would be grey halfway up.
    float night = clamp(1.0 - grey(skyTop.rgb) * 2.2, 0.0, 1.0);
    vec3 between = mix(vec3(0.05, 0.03, 0.05), vec3(-0.03, -0.09, 0.04), night);
    vec3 sky = mix(skyHorizon.rgb, skyTop.rgb, clear) + between * (clear * (1.0 - clear) * 4.0);
#if LEVEL > 1
    vec3 place = vec3(d.xz / (height + 0.18) * 1.6, SECONDS * 0.02);
    float lumps = noise(place, 20.0) * 0.6 + noise(place * 2.3 + 7.0, 46.0) * 0.28 + noise(place * 5.1, 102.0) * 0.12;
    float cloud = smoothstep(0.5, 0.78, lumps) * smoothstep(0.02, 0.2, height);
    sky = mix(sky, skyHorizon.rgb * 1.03, cloud * (0.6 - 0.42 * night));
    if (night > 0.0)
    {
        vec3 cell = d * 90.0;
        float chance = hash3(floor(cell)), near = length(fract(cell) - 0.5);
        float twinkle = 0.7 + 0.3 * sin(TURNS(270.0) + chance * 900.0);
        sky += vec3(1.0, 0.93, 0.84) * (step(0.985, chance) * smoothstep(0.34, 0.08, near) * twinkle * night * clear * clear * (1.0 - cloud) * 0.75);
    }
#endif
    // Distant land and water fade into fog, and so must the sky where it meets them.
    float low = max(1.0 - height * 9.0, 0.0);
    sky = mix(sky, fogColor.rgb, low * low * fogColor.w);
    float sun = lights[0].w == 0.0 ? max(dot(d, lights[0].xyz), 0.0) : 0.0;
    sky += lights[1].rgb * (pow(sun, 12.0) * 0.10 + pow(sun, 180.0) * 0.15);
    // Noise of less than one colour step hides the bands in such a soft gradient.
    float scatter = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453) - 0.5;
    result = vec4(min(sky, 1.0) + scatter / 255.0, 1.0);
}
#endif
