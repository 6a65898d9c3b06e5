using Xunit.Abstractions;
using Xunit.Sdk;

[assembly: CollectionBehavior(nameof(PictureCollections), "Tests")]

/// <summary>
/// Test classes run side by side, but one after another if <c>HAVREL_PICTURES</c> asks for pictures: each then has a window, and two at once
/// crash the driver.
/// </summary>
public sealed class PictureCollections(ITestAssembly assembly, IMessageSink log) : IXunitTestCollectionFactory
{
    readonly CollectionPerClassTestCollectionFactory _perClass = new(assembly, log);
    readonly TestCollection _all = new(assembly, collectionDefinition: null, "Pictures");

    public string DisplayName => _perClass.DisplayName;

    public ITestCollection Get(ITypeInfo testClass) => Walkthrough.SavesPictures ? _all : _perClass.Get(testClass);
}
