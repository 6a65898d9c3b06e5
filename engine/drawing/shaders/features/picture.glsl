// PICTURE: a screen that shows _MainTex over _BGColor; _Visibility fades the picture. Here u and v are the picture's coordinates.
// PICTURE_GOO: the surface is there only where the red of _RenderTexture is above a half, and bulges by how far it is above.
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
    // The shape's edge follows the finest line that somebody draws. The lumps are as smooth as their wide surroundings.
    float depth = 0.5 * texture(_RenderTexture, vPicture.xy).r, thickness = 0;
    vec2 slope = vec2(0);
    for (int i = 0; i < 8; i++) {
        float angle = 0.785398 * i;
        vec2 side = vec2(cos(angle), sin(angle)), reach = side * vec2(0.004, 0.008);
        float far = texture(_RenderTexture, vPicture.xy + 3 * reach).r;
        depth += 0.0625 * texture(_RenderTexture, vPicture.xy + reach).r;
        thickness += 0.125 * far;
        slope += side * far;
    }
    // Jelly: lit from above on the left, and brighter where it is thin and lets light through.
    vec3 bulge = normalize(vec3(-slope, 0.5));
    float light = dot(bulge, vec3(-0.4, -0.6, 0.69)), gloss = smoothstep(0.955, 1, dot(bulge, vec3(-0.3, -0.5, 0.81)));
    vec3 thin = color.rgb * vec3(1.5, 1.35, 0.8);
    color.rgb = mix(thin, color.rgb, smoothstep(0.45, 0.95, thickness)) * (0.55 + 0.6 * light) + 0.16 * gloss;
    color.a *= crispStep(depth - 0.5);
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
