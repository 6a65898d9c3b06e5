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
    // Averages of the middle and two rings of samples: the brushes' steps melt into rounded lumps.
    float depth = 0.5 * texture(_RenderTexture, vPicture.xy).r;
    vec2 slope = vec2(0);
    for (int i = 0; i < 8; i++) {
        float angle = 0.785398 * i;
        vec2 side = vec2(cos(angle), sin(angle)), reach = side * vec2(0.004, 0.008);
        float near = texture(_RenderTexture, vPicture.xy + reach).r, far = texture(_RenderTexture, vPicture.xy + 3 * reach).r;
        depth += 0.0625 * near;
        slope += side * (near + 2 * far);
    }
    // Lit from above on the left. What is thin lets light through.
    vec3 bulge = normalize(vec3(-slope, 1.2));
    float light = dot(bulge, vec3(-0.4, -0.6, 0.69)), gloss = smoothstep(0.93, 0.99, dot(bulge, vec3(-0.3, -0.5, 0.81)));
    color.rgb = color.rgb * (0.45 + 0.65 * light + 0.4 * smoothstep(0.7, 0.5, depth)) + 0.35 * gloss;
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
