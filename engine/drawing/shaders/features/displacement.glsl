// Metres that a feature may move a vertex. The renderer's bounds are padded by as much, so nothing is culled while it shows.
#property float _MaxDisplacement 1
#moves _MaxDisplacement

#vertex
vec3 displacement = vec3(0);

void displace(inout Surface surface, vec3 offset) {
    surface.position -= displacement;
    displacement = limitLength(displacement + offset, _MaxDisplacement);
    surface.position += displacement;
}
