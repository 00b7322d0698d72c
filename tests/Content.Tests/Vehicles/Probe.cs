using System.Linq;
using Orvel.Content.Pieces;
using Orvel.Content.Tracks;
using static Orvel.Content.Pieces.PieceTable;
namespace Orvel.Content.Tests.Vehicles;
public sealed class Probe : DrivingTest
{
    static void Say(string s) => System.IO.File.AppendAllText("/tmp/vprobe.txt", s + "\n");
    [Fact]
    public void Laps()
    {
        foreach (var car in new[]{"Razazi","Zovo","Dizu","Dedodo","Rozur"})
        {
          var line = car;
          foreach (var taps in new[]{1f,2f,4f})
          {
            Go(SampleTracks.First, car);
            float top = 0, low = 9;var t0=Clock.Time;
            var s = Drive(taps, () => { top = MathF.Max(top, Speed); if (Clock.Time>t0+3) low=MathF.Min(low,Speed); if (Car.m_BoostController.CurrentBoostRatio>=1 && State=="NORMAL_RACING") Car.VehicleContext.TryBoost(); return Stage.GameStateManager.RacingModeContext!.IsRaceOver; });
            line += $" | {taps}: {s:0.0}s top {top:0.00} low {low:0.00}";
          }
          Say(line);
        }
        Say(string.Join("\n", Problems.Distinct().Take(5)));
    }
    [Fact]
    public void Jumps()
    {
        foreach (var (ramp,gap) in new[]{(Ramp,1),(Ramp,2),(StuntRamp,1),(StuntRamp,2),(StuntRamp,3)})
        foreach (var land in new[]{Straight, StraightShort, Curve})
        {
          var line = $"{ramp.Id[18..]} gap {gap} {land.Id[18..]}:";
          foreach (var v in new[]{1.5f,2f,2.5f,3f,3.6f,4.2f,5f,5.8f})
          {
            Go(TrackLines.Of(Runway().Add(ramp).Skip(gap).Add(land).Add(land==Curve?StraightShort:Straight)));
            Drive(3, () => { if (!IsFlying) Data.CurrentVelocity = v; Data.MaxVelocity = v; return IsFlying; });
            var from = Place; var b=false;
            var s = Drive(0, () => { b |= Car.m_VehicleSimulationController.Flight?.HasVehicleBounced==true; return !IsFlying;});
            line += $" {v}:{State[..4]}{(b?"b":"")} {Place.X-from.X:0.0}/{s:0.00}";
          }
          Say(line);
        }
        Say(string.Join("\n", Problems.Distinct().Take(5)));
    }
}
