using System.IO;
using System.Linq;
using System.Threading.Tasks;

namespace Orvel.Engine.Tests.Diagnostics;

public sealed class LogTests : EngineTest
{
    private readonly TemporaryFolder _folder = new();

    [Fact]
    public void Text_from_outside_cannot_pass_for_a_line_of_its_own()
    {
        using (new LogFile(_folder.Path))
        {
            Log.Info("name: x\r\n2026-01-01 00:00:00.000 ERROR forged\u2028\u001b[2J\0");
            Log.Error("broken", new SceneObject("Car\n2026 ERROR"));
        }

        var lines = File.ReadAllLines(_folder["log.txt"]);
        Assert.Equal(4, lines.Length);
        Assert.EndsWith(" info name: x", lines[0]);
        Assert.Equal("    2026-01-01 00:00:00.000 ERROR forged\\u2028\\u001B[2J\\u0000", lines[1]);
        Assert.EndsWith(" ERROR [Car", lines[2]);
        Assert.Equal("    2026 ERROR (SceneObject)] broken", lines[3]);
    }

    [Fact]
    public async Task The_file_stays_small_and_keeps_whole_lines_from_all_threads()
    {
        using (new LogFile(_folder.Path, 10_000))
        {
            var writers = Enumerable.Range(0, 8).Select(writer => Task.Run(() =>
            {
                for (var i = 0; i < 200; i++) Log.Info($"line {writer} of many {i}");
            }));
            await Task.WhenAll(writers);
            Log.Info(new string('x', 1_000_000));
        }

        var files = Directory.GetFiles(_folder.Path);
        Assert.Equal(["log.old.txt", "log.txt"], files.Select(Path.GetFileName).Order());
        Assert.All(files, file => Assert.True(new FileInfo(file).Length < 40_000));
        Assert.All(files.SelectMany(File.ReadAllLines).Where(line => !line.Contains("xxx")),
            line => Assert.Matches(@"^\S+ \S+ info line \d of many \d+$", line));
    }

    [Fact]
    public void Neither_a_full_disk_nor_a_closed_terminal_stops_who_logs()
    {
        var usual = Console.Error;
        Console.SetError(new FullDisk());
        try
        {
            using var console = new LogConsole();
            File.WriteAllText(_folder["file"], "");
            using var file = new LogFile(_folder["file"]);
            Log.Warning("goes on");
        }
        finally
        {
            Console.SetError(usual);
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        _folder.Dispose();
    }

    private sealed class FullDisk : StringWriter
    {
        public override void Write(string? value) => throw new IOException("No space left on device");
    }
}
