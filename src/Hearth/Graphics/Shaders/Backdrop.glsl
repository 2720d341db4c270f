// Reads the picture so far. Places run from 0 to 1 over the camera's picture.

uniform sampler2D backdrop;
uniform sampler2D backdropDepth;
uniform vec4 backdropArea; // the camera's part of the whole surface
uniform mat4 unproject;

vec2 inBackdrop(vec2 place) { return backdropArea.xy + clamp(place, 0.001, 0.999) * backdropArea.zw; }

vec4 colorBehind(vec2 place) { return textureLod(backdrop, inBackdrop(place), 0.0); }

vec3 pointBehind(vec2 place)
{
    vec4 point = unproject * vec4(place * 2.0 - 1.0, textureLod(backdropDepth, inBackdrop(place), 0.0).r, 1.0);
    return point.xyz / point.w;
}
