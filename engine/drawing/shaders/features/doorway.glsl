// DOORWAY: drawn only where it is seen through a DOORWAY_MASK with the same reference. The mask itself is invisible.
// Only the material's values count, not a renderer's.
#property float _StencilRef 1
#property float _StencilReadMask 255
#ifdef DOORWAY_MASK
#state WritesStencil
#else
#state ReadsStencil
#endif
