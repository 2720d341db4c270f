// Light on surfaces, for the vertex and the fragment stage: the cheapest level computes it only at the vertices.

#ifdef SHADED
#ifdef TONED
// The scene's own change from light to shade, by the cosine of the angle to a light.
float terminator(float cosine)
{
#ifdef SKINNED
    vec2 turn = terminators.zw;
#else
    vec2 turn = terminators.xy;
#endif
    float width = max(turn.y * 0.5, 0.01);
    return smoothstep(turn.x - width, turn.x + width, cosine * 0.5 + 0.5) * 0.85;
}

// The scene's tone for ambient light.
vec3 ambientTone(vec3 n)
{
#if defined(SKINNED)
    return figureTone.rgb * mix(figureBack.rgb, vec3(1.0), terminator(dot(n, lights[0].xyz)));
#elif defined(LEAVES)
    return mix(leafDown.rgb, leafUp.rgb, n.y * 0.5 + 0.5);
#else
    return vec3(1.0);
#endif
}
#endif

// Light on a surface. It reaches a little beyond the side that faces a lamp, as on matt clay.
vec3 fallingLight(vec3 place, vec3 n, int bits, float open)
{
    vec3 sum = mix(ambientGround.rgb, ambientSky.rgb, n.y * 0.5 + 0.5) * open;
#ifdef TONED
    sum *= ambientTone(n);
#endif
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
#ifdef TONED
        float facing = terminator(dot(n, way));
#else
        float facing = clamp((dot(n, way) + 0.2) / 1.2, 0.0, 1.0);
#endif
        sum += lights[i * 2 + 1].rgb * (facing * facing * strength * (0.6 + 0.4 * open));
    }
    return sum;
}

// Limits bright values, so that they do not burn out; darker ones, up to 0.65, stay as they are.
vec3 soften(vec3 c) { return mix(c, 1.0 - 0.1225 / (max(c, 0.65) - 0.3), step(0.65, c)); }
#endif

#if defined(CLAY) || defined(FACING)
vec3 towardsEye() { return forward.w > 0.5 ? -forward.xyz : normalize(eye.xyz - world); }
#endif

#ifdef CLAY
// A hit lights up the figure's edges near the place where it landed: a small figure as a whole, but only a part of a large one.
vec3 hitFlash(vec3 n, vec3 place)
{
    float rim = 1.0 - max(dot(n, towardsEye()), 0.0);
    vec3 way = world - place;
    return vec3(1.0, 0.82, 0.58) * (0.35 + 1.8 * rim * rim) * exp2(-2.0 * dot(way, way));
}

// Broad soft highlights of the lamps, and a thin bright rim that reflects the sky at flat angles.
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
