using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Orvel.Engine.Generators;

/// <summary>A mistake in marked code, kept as plain values so that the compiler can compare it between runs.</summary>
internal sealed record Fault(string Id, string What, string Path, TextSpan Span, LinePositionSpan Lines)
{
    private static readonly DiagnosticDescriptor s_notPartial = Describe("ORVEL001", "A class with copied members must be partial");
    private static readonly DiagnosticDescriptor s_notCopyable = Describe("ORVEL002", "A member can't be copied");

    public static Fault NotPartial(INamedTypeSymbol type, INamedTypeSymbol owner) => At(type, s_notPartial.Id,
        $"\"{type.Name}\" must be partial: the code that copies " +
        $"{(type.Equals(owner, SymbolEqualityComparer.Default) ? "its" : $"\"{owner.Name}\"'s")} members is generated");

    public static Fault NotCopyable(ISymbol member, string why) =>
        At(member, s_notCopyable.Id, $"\"{member.ContainingType.Name}.{member.Name}\" can't be copied: {why}");

    public Diagnostic ToDiagnostic() =>
        Diagnostic.Create(Id == s_notPartial.Id ? s_notPartial : s_notCopyable, Location.Create(Path, Span, Lines), What);

    private static Fault At(ISymbol symbol, string id, string what)
    {
        var place = symbol.Locations.First(static location => location.IsInSource);
        var lines = place.GetLineSpan();
        return new Fault(id, what, lines.Path, place.SourceSpan, lines.Span);
    }

    private static DiagnosticDescriptor Describe(string id, string title) =>
        new(id, title, "{0}", "Copying", DiagnosticSeverity.Error, true);
}
