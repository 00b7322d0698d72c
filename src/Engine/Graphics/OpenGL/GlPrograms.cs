using System.Text;
using Silk.NET.OpenGL;

namespace Orvel.Engine;

/// <summary>The versions of one shader on the device, made when they are first needed.</summary>
internal sealed class GlPrograms(GlTrash trash) : GlThing(trash)
{
    private readonly Dictionary<(ulong Keywords, int Pass, int Version), GlProgram> _made = [];

    /// <summary>The program for a set of keywords. Where the text is faulty the compiler's words are logged once, and a pink one stands in.</summary>
    public static GlProgram Find(Shader shader, ulong keywords, int pass, int version, GL gl, GlTrash trash, ShaderGlobals globals)
    {
        if (shader.DeviceCopy is not GlPrograms programs) shader.DeviceCopy = programs = new GlPrograms(trash);
        if (programs._made.TryGetValue((keywords, pass, version), out var program)) return program;
        // Until its first drawing is done: much is compiled only then.
        ProcessMemory.IsCompiling = true;
        program = GlProgram.Make(gl, shader, DefinesOf(shader.Text, keywords, pass, version), globals) ??
            GlProgram.Make(gl, Shader.StandIn(shader.Name), "", globals) ??
            throw new InvalidOperationException("The graphics driver compiles not even the simplest shader.");
        programs._made.Add((keywords, pass, version), program);
        trash.Note(shader);
        return program;
    }

    protected override void Throw(GlTrash into)
    {
        foreach (var program in _made.Values) into.Add(GlKind.Program, program.Name);
    }

    private static string DefinesOf(ShaderText text, ulong keywords, int pass, int version)
    {
        var defines = new StringBuilder().Append("#define PASS ").Append(pass).Append('\n');
        for (var i = 0; i < text.Keywords.Count; i++)
            if ((keywords & 1ul << i) != 0) defines.Append("#define ").Append(text.Keywords[i]).Append('\n');
        if (version >= 0 && version < text.Versions.Count) defines.Append("#define VERSION_").Append(text.Versions[version]).Append('\n');
        return defines.ToString();
    }
}
