internal static class AssertExtensions
{
    extension(Assert)
    {
        /// <summary>Verifies that two points are at most the given distance apart.</summary>
        public static void Near(Vector3 expected, Vector3 actual, float tolerance = 0.001f) =>
            Assert.True(Vector3.Distance(expected, actual) <= tolerance, $"{actual} is not within {tolerance} of {expected}");
    }
}
