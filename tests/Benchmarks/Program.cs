using System.Globalization;
using System.Threading;
using BenchmarkDotNet.Running;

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
                BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(arguments);
                return 0;
        }
    }
}
