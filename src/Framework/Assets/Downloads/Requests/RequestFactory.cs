using System.IO;
using System.Linq;
using System.Reflection;

namespace Orvel.Downloads.Requests;

/// <summary>Names the extensions of the files that a kind of request is for.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AssetRequestAttribute(params string[] supportedExtensions) : Attribute
{
    public IReadOnlyList<string> SupportedExtensions { get; } = supportedExtensions;
}

/// <summary>Makes the right kind of request for a path, from a prototype of each kind that has an <see cref="AssetRequestAttribute"/>.</summary>
public static class RequestFactory
{
    private static readonly List<RequestHandler> s_requestHandlers = [.. FindHandlers(typeof(RequestFactory).Assembly.GetTypes())];

    /// <summary>A <see cref="FileDownloadRequest"/> where no kind claims the extension.</summary>
    public static AssetDownloadRequest Create(string relativePath) =>
        s_requestHandlers.Find(handler => handler.Extensions.Contains(Path.GetExtension(relativePath)))?.Instance.Clone(relativePath)
            ?? new FileDownloadRequest(relativePath);

    private static IEnumerable<RequestHandler> FindHandlers(IEnumerable<Type> types)
    {
        foreach (var type in types.Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(AssetDownloadRequest))))
        {
            if (type.GetCustomAttribute<AssetRequestAttribute>() is not { SupportedExtensions: [_, ..] extensions }) continue;
            if (type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [typeof(string)]) is { } constructor)
                yield return new RequestHandler(extensions, (AssetDownloadRequest)constructor.Invoke(["[COPY INSTANCE]"]));
            else
                Log.Error(
                    $"Unable to create instance of request of type '{type.FullName}'. It does not have a constructor that takes one string as an " +
                    $"argument");
        }
    }

    private sealed record RequestHandler(IReadOnlyList<string> Extensions, AssetDownloadRequest Instance);
}
