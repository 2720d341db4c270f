// The projected shadow. Its texture stores the depth of the casters in red, and where there are any in alpha.

#if defined(SHADED) && LEVEL > 1
uniform sampler2D shadowPicture;

// Factor for the light at a place.
vec3 projectedShadow(vec3 place)
{
    vec3 seen = (shadowProjection * vec4(place, 1.0)).xyz;
    float edge = 1.0 - max(abs(seen.x), abs(seen.y));
    if (edge <= 0.0)
        return vec3(1.0);
    vec2 at = seen.xy * 0.5 + 0.5, near = vec2(1.4, 0.6) * shadowTint.w, turned = vec2(-near.y, near.x);
    vec4 casters = textureLod(shadowPicture, at + near, 0.0) + textureLod(shadowPicture, at - near, 0.0)
        + textureLod(shadowPicture, at + turned, 0.0) + textureLod(shadowPicture, at - turned, 0.0);
    float behind = seen.z - casters.r / max(casters.a, 1e-3);
    // The shadow fades at the texture's edge, and far behind its caster, where it would pass through hills and walls.
    float part = casters.a * 0.25 * min(edge * 8.0, 1.0) * step(-0.012, behind) * (1.0 - smoothstep(0.1, 0.2, behind));
    part *= clamp((ranges.x - distance(place, eye.xyz)) / (0.2 * ranges.x + 1e-3), 0.0, 1.0);
    return mix(vec3(1.0), shadowTint.rgb, part);
}
#endif
