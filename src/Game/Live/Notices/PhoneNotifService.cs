using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Live;

using Table = Dictionary<string, object?>;

/// <summary>A reminder for somebody who is doing something else.</summary>
/// <param name="FireAt">By the device's clock. It comes again each day.</param>
/// <param name="Icon">A picture that goes with it.</param>
public sealed record PhoneNotifData(int Id, string Title, string Message, DateTime FireAt, string Icon)
{
    public Table ToDict() => new()
    {
        ["id"] = $"{Id}", ["title"] = Title, ["message"] = Message, ["target_date"] = FireAt.Ticks.ToString(CultureInfo.InvariantCulture), ["src"] = "0",
        ["other_params"] = new Table { ["large_icon"] = Icon },
    };

    /// <summary>Null for a record that cannot be read.</summary>
    public static PhoneNotifData? FromDict(Table saved)
    {
        var info = new Server.Fields(saved);
        if (long.TryParse(info.Text("target_date"), CultureInfo.InvariantCulture, out long ticks) && ticks is > 0 and <= 3155378975999999999)
            return new(info.Int("id"), info.Text("title"), info.Text("message"), new(ticks), info.Part("other_params")?.Text("large_icon") ?? "");
        RuntimeConsole.Error("A reminder cannot be read");
        return null;
    }
}

/// <summary>
/// Reminds the player of the daily gift, and of the heroine who likes him best. What is due while he is away waits for him as a banner;
/// nothing calls him back. While he plays there is nothing to remind him of.
/// </summary>
public sealed class PhoneNotifService : KRVSingletonBase<PhoneNotifService>, ISaveSection
{
    const int Day = 24 * 3600, LaterInTheDay = 6 * 3600;

    readonly List<PhoneNotifData> phoneNotifs = [], due = [];

    static DateTime Now => GameLoop.Current.Host.Now.LocalDateTime;

    public IReadOnlyList<PhoneNotifData> Scheduled => phoneNotifs;

    // ---- Going and coming ----

    protected override void OnFocus(bool focused)
    {
        if (focused) Collect();
        else SendSquireNotifs();
    }

    protected override void OnQuit() => SendSquireNotifs();

    /// <summary>Two reminders, a day after the last gift and a little later.</summary>
    public void SendSquireNotifs()
    {
        phoneNotifs.Clear();
        if (GameUtility.GetGameData() is not { lastLoginDate: > 0 and var last }) return;
        long wait = (last - KRVBaseUtilities.CurrentTimeStamp) % Day;
        var delay = TimeSpan.FromSeconds(wait > 0 ? wait : wait + Day);   // who has just been here and left it needs no reminder today
        SendNotifiction("notifDailyRewardTitle", Text("notifDailyRewardText"), delay, "ui/IconDailyLogin");
        string heroine = GirlsDataContainer.Instance?.GetGirl(GirlsDataContainer.Instance.GetHighestGrill())?.girlData.CharacterName ?? "Rozera";
        SendNotifiction("notifWaifuTitle", LocalizationService.GetLocalizedText("notifWaifuText", Text($"{heroine.ToLowerInvariant()}Text")),
            delay + TimeSpan.FromSeconds(LaterInTheDay), $"portraits/{heroine}");
    }

    static string Text(string key) => LocalizationService.GetLocalizedText(key);

    /// <param name="title">Key of the text.</param>
    public void SendNotifiction(string title, string message, TimeSpan fireAfter, string icon)
    {
        phoneNotifs.Add(new(phoneNotifs.Count + 1, Text(title), message, Now + fireAfter, icon));
        GameStateManager.Instance?.PersistGameData();
    }

    void Collect()
    {
        due.AddRange(phoneNotifs.Where(reminder => reminder.FireAt <= Now));
        phoneNotifs.Clear();
    }

    /// <summary>Once there is a place to tell it.</summary>
    protected override void Tick()
    {
        if (due.Count == 0 || PopupService.Instance is not { } popups || TransitionHandler.Instance is not { Transitioning: false } || !GameLoader.Instance.resourcesLoaded
            || TownController.Instance is null && SceneService.Instance?.CurrentScene != GameConstants.SCENE_MAIN_MENU) return;
        foreach (var reminder in due) popups.ShowNotifPanelPopup(reminder.Title, reminder.Message, reminder.Icon);
        due.Clear();
    }

    // ---- Saves ----

    public Table ToDict() => phoneNotifs.ToDictionary(reminder => $"{reminder.Id}", reminder => (object?)reminder.ToDict());

    /// <summary>At the start: the player is back.</summary>
    public void FromDict(Table section)
    {
        phoneNotifs.Clear();
        phoneNotifs.AddRange(section.Values.OfType<Table>().Select(PhoneNotifData.FromDict).OfType<PhoneNotifData>());
        Collect();
    }
}
