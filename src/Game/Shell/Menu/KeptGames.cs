using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Town;
using KRVBase;

namespace Fallowmere.Shell;

/// <summary>The saved games, the last one first. On the title and in the town.</summary>
public sealed class KeptGames : Popup
{
    public RowList? list;
    public SceneObject? none;

    Action<int>? play;

    static GameData? Saves => GameStateManager.Instance?.GameData;

    /// <param name="play">Goes into the game of a slot. Without it the popup does, from wherever it is.</param>
    public void Init(Action<int>? play = null)
    {
        this.play = play ?? Play;
        var games = Find();
        none?.SetActive(games.Count == 0);
        list?.Fill(games, (KeptGameRow row, (int Slot, SaveDataContainer Summary) game) => row.Show(game.Summary, () => Finish(() => this.play(game.Slot))));
        Open();
    }

    static void Play(int slot) => QLDataContainerManager.Instance?.OpenGame(slot, then: () =>
    {
        PopupService.Instance?.CloseAllPopups();
        QLDataContainerManager.Instance?.SetUpGame(false);
    });

    /// <summary>The autosave is one of its own only while its game has no slot.</summary>
    static List<(int Slot, SaveDataContainer Summary)> Find()
    {
        int loaded = Preferences.Current.GetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.SAVE_SLOT_LOADED);
        var games = new List<(int Slot, SaveDataContainer Summary)>();
        foreach (int slot in Saves?.SavedSlots ?? [])
        {
            if (slot == GameConstants.GAME_AUTOSAVE_SAVE_SLOT && loaded != slot) continue;
            games.Add((slot, new(Saves!.GetSaveData(slot)!)));   // a saved slot has one
        }
        return [.. games.OrderByDescending(game => game.Summary.Saved)];
    }
}

public sealed class KeptGameRow : Component
{
    public Label? nameText, dateText, savedText;
    public Image? portrait;
    public Button? button;

    public void Show(SaveDataContainer game, Action play)
    {
        if (nameText is not null) nameText.Text = game.mcName;
        if (dateText is not null) dateText.Text = game.Date.GetDateString();
        if (savedText is not null) savedText.Text = game.Saved.LocalDateTime.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        if (portrait is not null) portrait.Sprite = Portrait(game);
        button?.Clicked.Set(play);
    }

    /// <summary>Whom the squire likes best; at the beginning, himself.</summary>
    static Sprite? Portrait(SaveDataContainer game)
    {
        string who = Enum.TryParse(game.highestGirl, out Girls girl) && GirlsDataContainer.Instance?.GetGirl(girl) is { } heroine ? heroine.girlData.CharacterName : "Squire";
        return AssetService.Instance?.LoadObjectFromBundle<Sprite>("portraits", who) ?? AssetService.Instance?.LoadObjectFromBundle<Sprite>("portraits", "Squire");
    }
}
