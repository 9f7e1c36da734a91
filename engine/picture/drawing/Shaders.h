/*
 * Holds the GLSL text for models, their shadows, water, flat pieces in the world and the
 * interface. A model's vertex goes through its bone, if it is skinned, then through the three rows
 * of its instance, and takes along a squared colour and the light of the less important lamps. The
 * fragment stage adds the light that casts shadows and the remaining lamps, mixes in fog and ends
 * with finish(). Defines cut variants out of the model texts, so both stages need the same ones,
 * or their inputs and outputs no longer match.
 */
#pragma once

// The shader programs, in GLSL ES 3.00. Each consists of a version line, defines, the common part and its own text.
// Light is calculated with the squares of colours; finish() takes the square root in the end.
namespace engine::shaders {

inline constexpr const char* Common = R"(
precision highp float;
precision highp int;
layout(std140) uniform Shared {
    mat4 uViewProjection, uShadow;
    vec4 uEye, uKeyWay, uKeyColor, uKeyPlace; // uEye.w: metres round the focus that nothing may hide; the light that casts shadows; uKeyWay.w: 1 for a floodlight; uKeyColor.w: strength of shadows; uKeyPlace.w: 1 / reach^2
    vec4 uSky, uGround;                       // light from above and from below; uSky.w: samples per pixel
    vec4 uFillWay, uFill;                     // second light, without shadows; uFill.w: brightness of edges
    vec4 uFog, uFogToSun;                     // uFog.w: height where it gets thinner
    vec4 uFogRange;                           // start, 1 / (end - start), most, exposure
    vec4 uFocus;                              // position of the focus; w: time
    vec4 uScreen;                             // 1 / size, vignette, grade
    vec4 uFar;                                // xy: metres from the middle where far forms begin to appear, 1 / metres in which they do; zw: the middle, from which fog is measured, too
    vec4 uWater[3];                           // shallow, deep, foam
    vec4 uLampPlace[16];                      // position, 1 / reach^2
    vec4 uLampColor[16];
    vec4 uLampRoom[16];                       // low x, low z, high x, high z
    vec4 uWading[8];                          // people and animals in water: position of their feet, and their radius
    ivec4 uCount;                             // number of lamps that are calculated for each pixel; of all lamps; of uWading
};
vec3 lampAt(int i, vec3 world, vec3 normal) {
    vec3 way = uLampPlace[i].xyz - world;
    float d2 = dot(way, way), fade = 1.0 - d2 * uLampPlace[i].w;
    vec2 beyond = max(uLampRoom[i].xy - world.xz, world.xz - uLampRoom[i].zw);
    fade *= 1.0 - 0.8 * smoothstep(0.0, 0.04, max(beyond.x, beyond.y));
    if (fade <= 0.0) return vec3(0.0);
    return uLampColor[i].rgb * (fade * fade * (max(dot(normal, way) * inversesqrt(d2 + 1e-6), 0.0) * 0.85 + 0.15));
}
// Distance for fog and far forms: from the middle, or from the camera if that is nearer.
float awayAt(vec2 place) { return min(distance(place, uFar.zw), distance(place, uEye.xz)); }
#ifdef FRAGMENT
float fogAt(vec3 world) {
    float d = clamp((awayAt(world.xz) - uFogRange.x) * uFogRange.y, 0.0, 1.0);
    return d * (2.0 - d) * (1.0 - 0.55 * clamp(world.y / uFog.w, 0.0, 1.0)) * uFogRange.z;
}
vec3 fogColor(vec3 world) {
    float s = max(dot(normalize(world - uEye.xyz), uKeyWay.xyz) * 0.5 + 0.5, 0.0);
    return mix(uFog.rgb, uFogToSun.rgb, s * s * (1.0 - uKeyWay.w));
}
vec3 finish(vec3 c) {                         // exposure, limited brightness, warm lights and cool shadows, darker edges
    c *= uFogRange.w;
    c = c * (1.0 + c * 0.12) / (1.0 + c * 0.62);
    float l = dot(c, vec3(0.3, 0.59, 0.11));
    c = mix(c, c * mix(vec3(0.88, 0.98, 1.14), vec3(1.06, 1.0, 0.9), smoothstep(0.0, 0.45, l)), uScreen.w);
    vec2 q = gl_FragCoord.xy * uScreen.xy - 0.5;
    c *= 1.0 - uScreen.z * smoothstep(0.12, 0.62, dot(q, q) * 1.35);
    return sqrt(max(c, 0.0));
}
#endif
)";

// Defines: SKINNED, SHADOW_PASS, WATER, YIELDING, DISSOLVING
inline constexpr const char* ModelVertexText = R"(
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec3 aColor;
layout(location = 3) in vec4 aFinish;         // shade, glow, leaf, depth
layout(location = 4) in vec4 iRow0;
layout(location = 5) in vec4 iRow1;
layout(location = 6) in vec4 iRow2;
layout(location = 7) in vec4 iTint;           // w: strength of what shines by itself
layout(location = 8) in vec3 iLook;           // least shade, flat, how transparent a tree is
#ifdef SKINNED
layout(location = 9) in uint aBone;
layout(location = 10) in uint iFirstBone;
uniform highp sampler2D uBones;               // three texels for each bone, 256 bones in each row
#endif
#ifndef SHADOW_PASS
out vec3 vWorld;
out vec3 vNormal;
out vec4 vColor;
out vec4 vFinish;
out vec3 vLamps;
#endif
#ifdef DISSOLVING
out float vFar;
#endif
#ifdef YIELDING
flat out vec4 vFoot;                          // position of the thing, and how transparent it is as a tree
#endif
void main() {
    vec4 position = vec4(aPosition, 1.0);
    vec3 normal = aNormal;
#ifdef SKINNED
    int bone = int(iFirstBone + aBone);
    ivec2 at = ivec2((bone & 255) * 3, bone >> 8);
    vec4 b0 = texelFetch(uBones, at, 0), b1 = texelFetch(uBones, at + ivec2(1, 0), 0), b2 = texelFetch(uBones, at + ivec2(2, 0), 0);
    position = vec4(dot(b0, position), dot(b1, position), dot(b2, position), 1.0);
    normal = vec3(dot(b0.xyz, normal), dot(b1.xyz, normal), dot(b2.xyz, normal));
#endif
    vec3 world = vec3(dot(iRow0, position), dot(iRow1, position), dot(iRow2, position));
#if !defined(SKINNED) && !defined(WATER)
    if (aFinish.z > 0.0) {                        // leaves and grass move in the wind, higher ones more
        float gust = sin(world.x * 0.35 + world.z * 0.22 - uFocus.w * 0.9);
        world.xz += vec2(0.8, 0.6) * (min(max(aPosition.y, 0.0) * 0.1, 0.05) * (gust + 0.4 * sin(world.x * 1.9 - world.z * 1.3 - uFocus.w * 2.7)));
    }
#endif
#ifdef SHADOW_PASS
    gl_Position = uShadow * vec4(world, 1.0);
#else
    vWorld = world;
    vNormal = vec3(dot(iRow0.xyz, normal), dot(iRow1.xyz, normal), dot(iRow2.xyz, normal));
    vec3 color = aColor * iTint.rgb * (1.0 - 0.8 * aFinish.y * (1.0 - iTint.w));      // a lamp that is switched off is dark
    vColor = vec4(color * color, iLook.y);
    vFinish = vec4(max(aFinish.x, iLook.x), aFinish.y * iTint.w, aFinish.zw);
    vLamps = vec3(0.0);                       // less important lamps are only calculated here, for each vertex
    vec3 upright = normalize(vNormal);
    for (int i = uCount.x; i < uCount.y; ++i) vLamps += lampAt(i, world, upright);
    gl_Position = uViewProjection * vec4(world, 1.0);
#endif
#ifdef DISSOLVING
    vFar = (awayAt(vec2(iRow0.w, iRow2.w)) - uFar.x) * uFar.y;
#endif
#ifdef YIELDING
    vFoot = vec4(iRow0.w, iRow1.w, iRow2.w, iLook.z);
#endif
}
)";

// keyLight() looks up a point 0.05 along the normal, so that a surface doesn't shade itself, and
// blends at the border of the shadow map to full sun, or to darkness for a floodlight. cover()
// rounds to whole samples: a share of 0.6 with 4 samples and a grid of 0.5 gives floor(2.9) / 4 =
// 0.5. While dissolving at vFar 0.25, the far form gets 0.5 and the near one 1, so no hole
// appears. openBefore() scales the distance from the line of sight up to the focus: 0.5 aside at
// half the way counts as 1.
inline constexpr const char* ModelFragmentText = R"(
#ifdef SHADOW_PASS
void main() {}
#else
in vec3 vWorld;
in vec3 vNormal;
in vec4 vColor;
in vec4 vFinish;
in vec3 vLamps;
uniform highp sampler2DShadow uShadowMap;
out vec4 oColor;

float keyLight(vec3 normal) {
    if (uKeyColor.w <= 0.0) return 1.0;
    vec4 p = uShadow * vec4(vWorld + normal * 0.05, 1.0);
    vec3 at = p.xyz / p.w * 0.5 + 0.5;
    vec2 edge = abs(at.xy - 0.5);
    float outside = smoothstep(0.45, 0.5, max(edge.x, edge.y)), none = 1.0 - uKeyWay.w;
    if (outside >= 1.0 || p.w <= 0.0) return none;
    vec2 texel = 1.0 / vec2(textureSize(uShadowMap, 0));
    float lit = texture(uShadowMap, vec3(at.xy + texel * vec2(-1.0, -1.0), at.z)) + texture(uShadowMap, vec3(at.xy + texel * vec2(1.0, -1.0), at.z))
              + texture(uShadowMap, vec3(at.xy + texel * vec2(-1.0, 1.0), at.z)) + texture(uShadowMap, vec3(at.xy + texel, at.z));
    float cone = mix(1.0, 1.0 - smoothstep(0.30, 0.47, length(at.xy - 0.5)), uKeyWay.w);
    return mix(1.0, mix(lit * 0.25, none, outside), uKeyColor.w) * cone;
}

#ifdef WATER
void main() {
    float depth = vFinish.w, t = uFocus.w, wet = smoothstep(0.0, 0.15, depth);                     // at the shore, water looks like the ground
    vec2 p = vWorld.xz;
    float ripple = sin(p.x * 5.1 + p.y * 3.0 + sin(p.y * 2.3 + t) * 1.4) * sin(p.y * 4.3 - p.x * 1.7 + t * 1.3);
    vec3 c = mix(vColor.rgb, mix(uWater[0].rgb, uWater[1].rgb, smoothstep(0.25, 0.95, depth)), smoothstep(0.0, 0.30, depth));
    float lit = mix(0.4 * smoothstep(0.15, 0.5, depth), 1.0, keyLight(vec3(0.0, 1.0, 0.0)));         // light also comes from below the surface of deep water
    vec3 light = uSky.rgb + uKeyColor.rgb * (lit * mix(uKeyWay.y, 0.75, wet) * (1.0 - uKeyWay.w)) + vLamps * 0.7;
    for (int i = 0; i < uCount.x; ++i) light += lampAt(i, vWorld, vec3(0.0, 1.0, 0.0)) * 0.7;
    c *= light;
    vec3 eye = normalize(uEye.xyz - vWorld);
    float f = 1.0 - eye.y;
    c = mix(c, uFogToSun.rgb * 0.9, (f * f * 0.55 + 0.05) * wet);                                   // reflection of the sky
    vec3 wave = normalize(vec3(ripple * 0.09, 1.0, cos(p.x * 3.7 - p.y * 2.1 + t) * 0.07)), mirrored = reflect(-eye, wave);
    float spark = max(dot(mirrored, uKeyWay.xyz), 0.0);
    c += uKeyColor.rgb * (pow(spark, 90.0) * lit * 0.30 * (1.0 - uKeyWay.w));
    float swell = sin(p.x * 0.5 + p.y * 5.2 + sin(p.x * 0.9 - t * 0.5) * 1.6) * sin(p.x * 0.8 - p.y * 0.45 + t * 0.3);
    c += uFogToSun.rgb * (smoothstep(0.55, 1.0, swell) * smoothstep(0.35, 0.8, depth) * lit * 0.05);  // streaks on deep water
    float wobble = ripple * 0.03 + sin(p.x * 2.1 + p.y * 2.7 + t) * 0.025;
    float foam = smoothstep(0.06, 0.04, depth + wobble) * smoothstep(0.0, 0.03, depth) * smoothstep(-0.75, 0.5, sin(p.x * 2.3 - p.y * 2.9));   // the line at the shore
    foam += 0.5 * smoothstep(0.90, 0.99, sin(depth * 34.0 + wobble * 30.0 - t)) * smoothstep(0.62, 0.15, depth) * smoothstep(-0.2, 0.5, sin(p.y * 1.7 + p.x * 1.3));
    for (int i = 0; i < uCount.z; ++i) {                                                       // rings round people and animals in the water
        float away = distance(p, uWading[i].xz) - uWading[i].w;
        if (away < 1.2) foam += smoothstep(0.05, 0.25, vWorld.y - uWading[i].y)
            * max(smoothstep(0.12, 0.04, abs(away - wobble)), 0.6 * smoothstep(0.75, 1.0, sin(away * 13.0 - t * 4.0)) * smoothstep(1.15, 0.15, away) * step(0.04, away));
    }
    foam *= 1.0 - vFinish.z;                                                                  // puddles have no foam
    c = mix(c, uWater[2].rgb * (uSky.rgb + uKeyColor.rgb * (lit * 0.6 * (1.0 - uKeyWay.w))), min(foam, 1.0) * 0.6);
    oColor = vec4(finish(mix(c, fogColor(vWorld), fogAt(vWorld))), 1.0);
}
#else
// A different number from 0 to 1 for neighbouring pixels, to dither with.
float grid() { return fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715)))); }
// How much of this pixel is covered when a surface is only drawn to that share, in steps of the samples per pixel.
float cover(float share) {
    float left = floor(share * uSky.w + grid()) / uSky.w;
    if (left <= 0.0) discard;
    return left;
}
#ifdef DISSOLVING
in float vFar;
uniform float uComing;                        // 1 for the far form
#endif
#ifdef YIELDING
flat in vec4 vFoot;
// How transparent this point is because it hides the focus. Low things only count when the focus is right behind them.
float openBefore() {
    float room = uEye.w;
    vec3 way = uFocus.xyz + vec3(0.0, 1.0, 0.0) - uEye.xyz, there = vWorld - uEye.xyz;
    float far = length(way), ahead = dot(there, way) / far, aside = length(there - way * (ahead / far)) * far / max(ahead, 0.1);
#ifdef SKINNED
    const float wide = 0.65, behind = 0.0;                // less than for other things, so that somebody who fights there stays visible
    float down = way.y / far, rise = sqrt(1.0 - down * down);
    vec3 past = there * (far / max(ahead, 0.1)) - way, up = (vec3(0.0, 1.0, 0.0) - way * (down / far)) / rise;
    float high = clamp(dot(past, up), -0.55, 0.55);       // from the shins to the head of the focus
    aside = length(past - up * high);
    far += high * down / rise + 0.4;                      // seen from above, the head is nearer than the shins; and others may stand very close
#else
    bool isInside = dot(vNormal, there) > 0.0;            // the inside of a thing, which must disappear together with its near side
    float wide = isInside ? room * 1.2 : mix(min(room, 1.0), room, smoothstep(1.0, 2.2, vWorld.y - uFocus.y));
    float behind = isInside ? 4.0 : 0.0;
#endif
    float before = far - ahead;
#ifndef SKINNED
    before = max(before, dot(way.xz - there.xz, normalize(way.xz)) + 0.2);    // a wall before the feet may be as far away as the chest
#endif
    float beside = max(aside - 1.0, 0.0);                 // things at the side only count when they are well before the focus
    float open = (1.0 - smoothstep(wide * 0.65, wide, aside)) * smoothstep(0.2, 0.6, before + behind - beside);
    if (vNormal.y > 0.7) {                                // never the ground below the focus, nor where one would look below it
        float seen = uEye.y + there.y * length(way.xz) / length(there.xz) - uFocus.y;
        open *= smoothstep(0.1, 0.4, vWorld.y - uFocus.y) * smoothstep(-0.1, 0.1, seen);
    }
    return open;
}
// Makes things transparent before the focus and close to the camera. Returns how much of the pixel is covered.
float giveWay() {
#ifndef SKINNED
    if (vFoot.w > 0.0) return cover(1.0 - vFoot.w * (vFinish.z > 0.0 ? 1.0 : smoothstep(0.3, 0.8, vWorld.y - vFoot.y)));  // the foot of a tree stays, to explain its shadow
#endif
    float open = max(openBefore(), 1.0 - smoothstep(3.0, 5.0, distance(vWorld, uEye.xyz)));
    return cover(1.0 - open);
}
#endif
void main() {
    float left = 1.0;
#ifdef YIELDING
    left = giveWay();
#endif
#ifdef DISSOLVING
    left = cover(min((uComing > 0.5 ? vFar : 1.0 - vFar) * 2.0, 1.0));        // one of the two forms always covers the whole pixel
#endif
    vec3 normal = normalize(vNormal), eye = normalize(uEye.xyz - vWorld);
    float shade = vFinish.x, glow = vFinish.y, leaf = vFinish.z;
#if defined(YIELDING) && !defined(SKINNED)
    shade = max(shade, vFoot.w);                          // the trunk of a transparent tree isn't in the shade of its leaves
#endif
    vec3 light = mix(uGround.rgb, uSky.rgb, normal.y * 0.5 + 0.5) * shade;
    vec3 toKey = uKeyWay.xyz;
    float reach = 1.0;
    if (uKeyWay.w > 0.5) {
        vec3 way = uKeyPlace.xyz - vWorld;
        float d2 = dot(way, way);
        toKey = way * inversesqrt(d2);
        reach = max(1.0 - d2 * uKeyPlace.w, 0.0);
        reach *= reach;
    }
    float facing = (dot(normal, toKey) + leaf * 0.5) / (1.0 + leaf * 0.5);
    float key = (max(facing, 0.0) + leaf * max(dot(-eye, toKey) + 0.25, 0.0) * 0.5) * reach;  // light also comes through leaves
    if (key > 0.0) light += uKeyColor.rgb * (key * keyLight(normal) * mix(1.0, shade, 0.45));
    light += uFill.rgb * (max(dot(normal, uFillWay.xyz), 0.0) * shade);
    float edge = 1.0 - max(dot(normal, eye), 0.0);
    light += uSky.rgb * (edge * edge * edge * uFill.w * shade * max(normal.y + 0.35, 0.0));
    vec3 lamps = vLamps;
    for (int i = 0; i < uCount.x; ++i) lamps += lampAt(i, vWorld, normal);
    light += lamps * mix(1.0, shade, 0.6);
    vec3 c = vColor.rgb * mix(light + glow * 3.2, vec3(1.0), vColor.a);
    oColor = vec4(finish(mix(c, fogColor(vWorld), fogAt(vWorld) * (1.0 - glow * 0.5))), left);
}
#endif
#endif
)";

// Flat pieces in the world. With uLit they get the light of their surroundings, such as smoke and dust; flames keep their own colours. Fog hides all of them.
inline constexpr const char* FlatVertexText = R"(
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
out vec2 vUv;
out vec4 vColor;
out vec3 vWorld;
void main() {
    vUv = aUv;
    vColor = aColor;
    vWorld = aPosition;
    gl_Position = uViewProjection * vec4(aPosition, 1.0);
}
)";
// Lit pieces follow the rule of squared colours: the product of texture and vertex colour is
// squared before the light is applied, and finish() takes the root again. Unlit ones skip both,
// and with them exposure and darker edges. A flat piece has no normal, so lampAt() gets the
// direction to the lamp itself, which makes it face every lamp fully; all lamps up to uCount.y are
// added here, since no vertex light arrives. The sun counts with 0.42, a floodlight with nothing.
// Fog changes only the opacity: at a fog of 0.5 it is multiplied by 1 - 0.425 = 0.575, while the
// colour stays.
inline constexpr const char* FlatFragmentText = R"(
in vec2 vUv;
in vec4 vColor;
in vec3 vWorld;
uniform mediump sampler2D uPicture;
uniform float uLit;
out vec4 oColor;
void main() {
    vec4 c = texture(uPicture, vUv) * vColor;
    if (uLit > 0.5) {
        vec3 light = uSky.rgb * 1.1 + uKeyColor.rgb * (0.42 * (1.0 - uKeyWay.w));
        for (int i = 0; i < uCount.y; ++i) light += lampAt(i, vWorld, normalize(uLampPlace[i].xyz - vWorld)) * 0.3;
        c.rgb = finish(c.rgb * c.rgb * light);
    }
    c.a *= 1.0 - fogAt(vWorld) * 0.85;
    oColor = c;
}
)";

// The interface. Positions are in pixels from the upper left corner, and colours are multiplied by their opacity.
inline constexpr const char* QuadVertexText = R"(
precision highp float;
layout(location = 0) in vec2 aPosition;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aColor;
uniform vec2 uSize;
uniform float uHeight;                                   // height of the atlas divided by that of its copy on the card
out vec2 vUv;
out vec4 vColor;
void main() {
    vUv = aUv / 65536.0 * vec2(1.0, uHeight);
    vColor = aColor;
    gl_Position = vec4(aPosition / uSize * vec2(2.0, -2.0) + vec2(-1.0, 1.0), 0.0, 1.0);
}
)";
// One multiplication is enough for colour and opacity, because both factors already contain their
// opacity: a half transparent red (0.5, 0, 0, 0.5) on a half covered white texel (0.5, 0.5, 0.5,
// 0.5) gives (0.25, 0, 0, 0.25), again a valid colour of that kind. The result therefore needs
// blending that doesn't multiply by the opacity a second time. GLSL ES has no default precision
// for floats in fragment shaders, so the text sets one. vUv stays highp, since mediump may be too
// coarse to tell neighbouring texels of a large atlas apart. There is no finish() here, so the
// interface keeps its colours whatever the light of the world.
inline constexpr const char* QuadFragmentText = R"(
precision mediump float;
in highp vec2 vUv;
in vec4 vColor;
uniform sampler2D uPicture;
out vec4 oColor;
void main() { oColor = texture(uPicture, vUv) * vColor; }
)";

}
