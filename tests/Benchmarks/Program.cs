using System.Globalization;
using System.Threading;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

namespace Orvel.Benchmarks;

/// <summary>
/// Without arguments: BenchmarkDotNet with its own choices. "quick" prints every figure as "name value unit"; "quick NAME" only that one.
/// </summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        Thread.CurrentThread.CurrentCulture = CultureInfo.InvariantCulture;
        switch (arguments)
        {
            case ["quick", .. var names]:
                return QuickRun.Print(names);
            case [FreshProgram.Command, var name]:
                return QuickRun.MeasureHere(name);
            default:
                var here = Job.Default.WithToolchain(InProcessEmitToolchain.Instance);
                BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(arguments, DefaultConfig.Instance.AddJob(here));
                return 0;
        }
    }
}
