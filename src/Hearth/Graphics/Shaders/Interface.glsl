// Interface pictures and texts. Features:
//   EMOJI     quads with a place in uv1 show that part of the second texture, and use only the alpha of their colour
//   REGION    dims everything outside a rectangle of the screen
//   MASK      only writes to the stencil, where the picture's alpha is above 0.5

PASS vec2 uv;
PASS vec4 color;
PASS vec2 inCanvas;
PASS vec2 inWorld;
flat PASS float drawn; // 1 if the texture was drawn by a camera: its colours are already multiplied by alpha
#ifdef EMOJI
PASS vec4 uv1;
#endif
#ifdef REGION
PASS vec2 onScreen;
#endif

#ifdef VERTEX

layout(location = 0) in vec3 inPosition;
layout(location = 2) in vec4 inUv;
layout(location = 3) in vec4 inColor;
layout(location = 7) in vec4 inUv1;

void main()
{
    int record = recordStart();
    readRegisters(record);
    vec3 world = posed(record, inPosition);
    gl_Position = project(world);
    uv = inUv.xy * _MainTex_ST.xy + _MainTex_ST.zw;
    color = inColor;
    inCanvas = inPosition.xy;
    inWorld = world.xy;
    drawn = extrasOf(record).drawn;
#ifdef EMOJI
    uv1 = inUv1;
#endif
#ifdef REGION
    onScreen = gl_Position.xy / gl_Position.w * 0.5 + 0.5;
#endif
}

#else

// Share of a pixel that is inside a rectangle.
float inside(vec2 point, vec4 rect)
{
    vec2 soft = max(fwidth(point), 1e-6);
    vec2 part = clamp((point - rect.xy) / soft + 0.5, 0.0, 1.0) * clamp((rect.zw - point) / soft + 0.5, 0.0, 1.0);
    return part.x * part.y;
}

void main()
{
    vec4 shown = texture(_MainTex, uv);
    vec4 tint = color;
    if (drawn > 0.5)
        shown.rgb /= max(shown.a, 0.004);
#ifdef MASK
    if (shown.a * color.a * inside(inCanvas, _Clip) <= 0.5)
        discard;
#endif
#ifdef EMOJI
    if (uv1.x + uv1.y > 0.0)
    {
        shown = texture(_EmojiTex, uv1.xy);
        tint.rgb = vec3(1.0);
    }
#endif
    shown *= tint * _Color;
    shown.a *= _Show;
#ifdef CUT
    shown.a *= inside(inCanvas, _Clip);
    if (_UseClipRect + _CLIP_RECT > 0.5)
        shown.a *= inside(inWorld, _ClipRect);
#endif
#ifdef REGION
    shown.a *= 1.0 - inside(onScreen, _Region);
#endif
    shown.rgb = mix(vec3(grey(shown.rgb)), shown.rgb, _Grey);
    result = shown;
}
#endif
