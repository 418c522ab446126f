using System.Diagnostics;
using Fallowmere.Core;
using Fallowmere.Town;

namespace Fallowmere.Bench;

/// <summary>From the title into town, through all its places and into a battle: how dark it gets on the way, and how much memory it takes.</summary>
static class Journey
{
    public const string Name = "journey";
    const float Stay = 2;

    public static IEnumerator<Wait> Measure(Component owner)
    {
        SceneService.Instance!.LoadScene("mainMenuMobileScene");
        yield return Wait.Seconds(6);
        yield return Wait.For(owner.StartRoutine(Change("title to town", () => Benchmark.WalkIn(null))));
        double black = 0, longest = 0;
        long most = 0;
        Vn.EventScenesManager.Needed.Object.DestroyNow();   // no story shall begin on the way
        for (var place = (SpecificLocations)1; Enum.IsDefined(place); place++)
        {
            var target = place;
            yield return Wait.Seconds(Stay);
            yield return Wait.For(owner.StartRoutine(Watch(() => NewTownPlacesController.Instance!.TransitionsToSpecificPlace(target), (dark, frame) =>
                (black, longest) = (Math.Max(black, dark), Math.Max(longest, frame)))));
            most = Math.Max(most, Environment.WorkingSet);
        }
        yield return Wait.Seconds(Stay);
        Tell("place to place", black, longest);
        yield return Wait.For(owner.StartRoutine(Change("town to battle", () => Campaign.CampaignMap.Begin(14))));
        yield return Wait.Seconds(Stay);
        Benchmark.Print("memory on the way", $"{Math.Max(most, Environment.WorkingSet) >> 20} MB at most");
    }

    static IEnumerator<Wait> Change(string name, Action open) => Watch(open, (black, longest) => Tell(name, black, longest));

    static void Tell(string name, double black, double longest) => Benchmark.Print(name, $"{black * 1000:0} ms black, longest frame {longest * 1000:0} ms");

    /// <param name="done">Seconds in full black, and of the longest frame from the press until the picture is clear again.</param>
    internal static IEnumerator<Wait> Watch(Action open, Action<double, double> done)
    {
        open();
        double longest = 0;
        Stopwatch? dark = null;
        while (dark is null || TransitionHandler.Instance?.IsScreenBlack() != false)
        {
            if (TransitionHandler.Instance?.IsScreenBlack() == true) dark ??= Stopwatch.StartNew();
            yield return Wait.Frame;
            longest = Math.Max(longest, Time.RealDelta);
        }
        done(dark.Elapsed.TotalSeconds, longest);
    }
}
