using System.IO;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;

namespace Orvel.Engine;

/// <summary>Sends a body in pieces and tells how much has gone out.</summary>
internal sealed class WebUpload(byte[] body, Action<int> sent) : HttpContent
{
    private const int PieceSize = 16 * 1024;

    protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
    {
        for (var at = 0; at < body.Length; at += PieceSize)
        {
            var size = Math.Min(PieceSize, body.Length - at);
            await stream.WriteAsync(body.AsMemory(at, size));
            sent(size);
        }
    }

    protected override bool TryComputeLength(out long length)
    {
        length = body.Length;
        return true;
    }
}
