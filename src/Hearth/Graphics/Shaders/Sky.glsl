// The sky behind everything: cream at the horizon, clear above, a little haze around the sun.

PASS vec3 way;

#ifdef VERTEX
uniform mat4 unproject;

void main()
{
    vec2 corner = vec2(gl_VertexID == 1 ? 3.0 : -1.0, gl_VertexID == 2 ? 3.0 : -1.0);
    vec4 far = unproject * vec4(corner, 1.0, 1.0);
    way = far.xyz / far.w - eye.xyz;
    gl_Position = vec4(corner, 1.0, 1.0);
}

#else

void main()
{
    vec3 d = normalize(way);
    float height = max(d.y, 0.0);
    vec3 sky = mix(skyHorizon.rgb, skyTop.rgb, 1.0 - pow(1.0 - min(height * 1.15, 1.0), 2.2));
    float sun = lights[0].w == 0.0 ? max(dot(d, lights[0].xyz), 0.0) : 0.0;
    sky += lights[1].rgb * (pow(sun, 12.0) * 0.10 + pow(sun, 180.0) * 0.15);
    // Light that would band in so soft a gradient is scattered by less than one step of colour.
    float scatter = fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453) - 0.5;
    result = vec4(min(sky, 1.0) + scatter / 255.0, 1.0);
}
#endif
