namespace Fallowmere.Vn;

/// <summary>What falls on people who stand before the picture of a place, in stories and in town.</summary>
public static class PlaceLight
{
    /// <summary>After dark these are lit from within.</summary>
    static readonly HashSet<string> Rooms = ["Tavern", "LivingRoom", "SquireRoom", "Archives", "CastleHall", "ThroneRoom", "Infirmary", "EmptyRoom", "BridgeRoom", "BridgeHomeRoom"];

    static readonly Dictionary<string, (Color Outside, Color Inside)> Lights = new()
    {
        ["Morning"] = (Color.Parse("#fffbf8"), Color.Parse("#fffbf8")),
        ["Afternoon"] = (Color.White, Color.White),
        ["Evening"] = (Color.Parse("#d2c3d9"), Color.Parse("#f2d6bc")),
        ["Night"] = (Color.Parse("#b6bbda"), Color.Parse("#e4c2a8")),
    };

    /// <param name="picture">Ends with its time of day, or the clock tells it.</param>
    public static Color On(string picture)
    {
        string time = Lights.Keys.FirstOrDefault(picture.EndsWith) ?? BackgroundManager.TimeNow;
        var light = Lights[time];
        return Rooms.Contains(picture.Replace(time, "")) ? light.Inside : light.Outside;
    }
}
