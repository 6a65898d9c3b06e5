/// <summary>A kind of attach point. Its name says how items settle there, unless theirs say otherwise.</summary>
internal sealed class AttachPointData : DataAsset;
