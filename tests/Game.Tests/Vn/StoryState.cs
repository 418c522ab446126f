/*
 * Puts the asset service and the time, player, story and girls containers into a headless host, so
 * that story logic can run with no scene open. The host is made by its initializer, which runs
 * before the constructor body, so it stands before the first SceneObject is made. With then writes
 * a starting state into these containers and returns the same object, ready for use in one
 * expression.
 */
using Fallowmere.Core;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

/// <summary>A game with the containers that stories read and change, and no scene around them.</summary>
public sealed class StoryState : IDisposable
{
    public HeadlessHost Host { get; } = new(Path.Combine(AppContext.BaseDirectory, "StreamingAssets"));

    public StoryState()
    {
        new SceneObject("Assets").Add<AssetService>();   // topics that variables open
        var root = new SceneObject("Containers");
        Clock = root.Add<TimeDataContainer>();
        Player = root.Add<PlayerDataContainer>();
        Story = root.Add<VNDataManager>();
        Girls = root.Add<GirlsDataContainer>();
        foreach (var girl in Enum.GetValues<Girls>())
            if (girl != Fallowmere.Town.Girls.NOTGIRL)
            {
                var controller = new SceneObject(girl.ToString(), root).Add<GirlController>();
                controller._GirlID = girl;
                controller.canSubGrillVar = "rival_" + girl;
            }
    }

    public TimeDataContainer Clock { get; }
    public PlayerDataContainer Player { get; }
    public VNDataManager Story { get; }
    public GirlsDataContainer Girls { get; }

    /// <summary>Words like "day=0/17", "hour=9" or "hour=9:30", "FARMER=80" (affection) or the names of variables that are true.</summary>
    public StoryState With(string state)
    {
        // Every call sets the whole date anew: without a "day" or "hour" word the clock goes to
        // month 0, day 0, 6:00.
        var (month, day, hour, minute) = (0, 0, 6, 0);
        foreach (string word in state.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // A word is split only if it holds exactly one '='. "day=0/17" gives month 0 and day
            // 17, "hour=9" gives 9:00; anything unsplit becomes a variable set to true.
            if (word.Split('=') is not [var name, var value]) Story.SetData(word, true);
            else if (name == "day") (month, day) = (int.Parse(value.Split('/')[0]), int.Parse(value.Split('/')[1]));
            else if (name == "hour") (hour, minute) = (int.Parse(value.Split(':')[0]), value.Contains(':') ? int.Parse(value.Split(':')[1]) : 0);
            else Girls.GetGirl(Enum.Parse<Girls>(name))!.girlData.Affection = float.Parse(value);
        }
        Clock.SetDateTime(new(month, day, hour, minute));
        return this;
    }

    public void Dispose() => Host.Dispose();
}
