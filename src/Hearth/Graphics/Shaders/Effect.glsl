// Repaints a camera's finished picture. Features:
//   RADIAL    streaks away from _Center                     EVEN      an even blur, where the red of _MaskTex allows it
//   RINGS     rings that run outwards, as from a drop of water

PASS vec2 place;

#ifdef VERTEX

layout(location = 0) in vec3 inPosition;

void main()
{
    readRegisters(recordStart());
    place = inPosition.xy + 0.5;
    gl_Position = vec4(inPosition.xy * 2.0, 0.0, 1.0);
}

#else

#include "Backdrop.glsl"

void main()
{
    vec2 shape = vec2(PIXEL.y / PIXEL.x, 1.0);
#ifdef RADIAL
    int count = clamp(int(_Count), 1, 32);
    result = vec4(0.0);
    for (int i = 0; i < count; i++)
        result += colorBehind(mix(place, _Center.xy, _Intensity * float(i)));
    result /= float(count);
#endif
#ifdef EVEN
    // Mixes sixteen places on a spiral; the amount is its radius in pixels.
    vec2 reach = _Amount * texture(_MaskTex, place).r * PIXEL * 0.5;
    result = vec4(0.0);
    for (float i = 0.5; i < 16.0; i++)
        result += colorBehind(place + vec2(cos(i * 2.4), sin(i * 2.4)) * sqrt(i / 16.0) * reach) / 16.0;
#endif
#ifdef RINGS
    vec2 way = (place - _Center.xy) * shape;
    float far = length(way), behind = _Front - far;
    float height = sin(behind * 42.0) * smoothstep(0.0, 0.05, behind) * exp(-behind * 2.6);
    result = colorBehind(place + way / max(far, 0.05) / shape * height * _Strength);
    result.rgb *= 1.0 + height * _Strength * 5.0;
#endif
}
#endif
