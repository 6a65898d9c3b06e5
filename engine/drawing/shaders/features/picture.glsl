// PICTURE: a screen that shows _MainTex over _BGColor; _Visibility fades the picture. Here u and v are the picture's coordinates.
// PICTURE_GOO: the surface bulges by how far the red of _RenderTexture is above a half. Below that, there is only a film.
// PICTURE_SLIDE: _ProjectorSlide is thrown onto the lit surface, as strongly as _Visibility says.
#ifdef PICTURE_GOO
#property textureNoMipmaps _RenderTexture
#state Blended
#else
#visibility Custom VISIBILITY_SHOWS_PICTURE
#ifdef PICTURE_SLIDE
#property texture _ProjectorSlide
// In metres: how far the slide is moved up, how high the mesh is from v = 0 to 1, and the world height at which the slide is cut off.
#property float _SlideVerticalOffset 0
#property float _SlideHeight 1
#property float _MaxSlideWorldPos 10000
// The slide fades as the cut-off comes down to this height: by then something before the surface shows all of it.
#property float _SlideEndHeight -10000
#else
#property texture _MainTex
#property color _BGColor 0.165 0.184 0.31 1
#endif
#endif

#vertex
out vec4 vPicture, vPictureFog;
flat out vec3 vPictureColor;

void picture(Surface surface, View view) {
    vPicture = vec4(uv.x, 1 - uv.y, clamp(_Visibility, 0, 1), 0);
    vPictureFog = view.fog;
    vPictureColor = _Color.rgb;
#ifdef PICTURE_SLIDE
    vPicture.y += _SlideVerticalOffset / _SlideHeight;
    vPicture.z *= smoothstep(0, 0.6, _MaxSlideWorldPos - _SlideEndHeight);
    vPicture.w = _MaxSlideWorldPos - surface.position.y;
#else
#ifndef PICTURE_GOO
    vColor.rgb = _BGColor.rgb;
#endif
#endif
}

#fragment
in vec4 vPicture, vPictureFog;
flat in vec3 vPictureColor;

void picture(inout vec4 color) {
#ifdef PICTURE_GOO
    // The shape's edge follows the finest line that somebody draws: four texels side by side from wherever one looks, so that it has no steps.
    // The lumps are as smooth as their wide surroundings.
    vec2 near = 1 / vec2(textureSize(_RenderTexture, 0)), wide = 9 * near;
    float depth = 0.25 * (texture(_RenderTexture, vPicture.xy + near * vec2(2.1, 0.7)).r + texture(_RenderTexture, vPicture.xy - near * vec2(2.1, 0.7)).r
        + texture(_RenderTexture, vPicture.xy + near * vec2(-0.7, 2.1)).r + texture(_RenderTexture, vPicture.xy - near * vec2(-0.7, 2.1)).r);
    // To the lower right, upper left, upper right and lower left. A painted gleam is no bump, so it hardly counts.
    vec4 around = min(vec4(texture(_RenderTexture, vPicture.xy + wide).r, texture(_RenderTexture, vPicture.xy - wide).r,
        texture(_RenderTexture, vPicture.xy + wide * vec2(1, -1)).r, texture(_RenderTexture, vPicture.xy - wide * vec2(1, -1)).r), depth + 0.025);
    float thickness = dot(around, vec4(0.25));
    // Jelly before a light, which is behind its middle: towards the edges the slime is deeper and cooler. The film is bright, and darker where it is painted thin, in the shadow of a drop.
    vec3 lamp = mix(vec3(1), vec3(0.2, 0.4, 0.9), smoothstep(0.2, 1.2, length(2 * vPicture.xy - 1)));
    vec3 film = lamp * color.rgb * vec3(1.7, 1.54, 0.56) / (1 + 0.7 * color.g) * (0.7 + 0.3 * smoothstep(0.52, 0.6, depth));
    // Drops stand out with a sharp edge. The light from the upper left gathers at their far side, and makes them clear there.
    vec2 slope = vec2(around.y + around.w - around.x - around.z, around.y + around.z - around.x - around.w);
    float clear = smoothstep(-0.1, 0.8, 3 * dot(slope, vec2(0.5, 0.8)));
    vec3 body = lamp * color.rgb * mix(vec3(0.42, 0.72, 0.34), vec3(0.95, 1.2, 0.42), clear);
    float drop = crispStep(depth - 0.62);
    // A painted gleam is a thin streak with slime on both sides. Where lines cross they are as thick, but don't gleam.
    float thick = smoothstep(0.95, 0.99, depth);
    float gleam = thick * smoothstep(0.4, 0.5, min(around.x, around.y)) * (1 - smoothstep(0.95, 0.98, max(around.x, around.y)));
    vec3 jelly = mix(film, body + 0.8 * gleam, drop);
    // A line is all edge: it is as bright as can be.
    jelly = mix(jelly, color.rgb * vec3(2, 1.8, 0.6), max(smoothstep(0.2, 0.4, depth - thickness), thick - gleam));
    // What a wiper leaves is a film, through which one sees. A dark hem parts lines from what is behind the window.
    float shape = crispStep(depth - 0.5), hem = smoothstep(0.1, 0.35, thickness);
    color.rgb = mix(color.rgb * mix(1.2, 0.06, hem), jelly, shape);
    color.a *= mix(max(0.5 * depth, 0.65 * hem), 1, shape);
#else
#ifdef PICTURE_SLIDE
    vec4 slide = texture(_ProjectorSlide, vPicture.xy);
    float shown = 0.9 * slide.a * vPicture.z * crispStep(0.5 - abs(vPicture.y - 0.5)) * crispStep(vPicture.w) * (1 - vPictureFog.a);
    color = mix(color, vec4(toLinear(slide.rgb), 1), shown);
#else
    vec4 texel = texture(_MainTex, vPicture.xy);
    color.rgb = mix(mix(color.rgb, toLinear(texel.rgb) * vPictureColor, texel.a * vPicture.z), vPictureFog.rgb, vPictureFog.a);
#endif
#endif
}
