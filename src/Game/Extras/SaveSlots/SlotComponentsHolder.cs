using System.Globalization;
using Fallowmere.Core;

namespace Fallowmere.Extras;

/// <summary>A slot in the book: whose game it is, which day it has come to, and when that was written.</summary>
public sealed class SlotComponentsHolder : Component
{
    public Label charaName = null!, date = null!, rDate = null!, rTime = null!, noDataText = null!, slotNoText = null!;   // the template names all of these
    public SceneObject imgPanel = null!, NGPlusText = null!, starDifficulty = null!;
    public Image grillImg = null!, borderImage = null!;

    /// <summary>Portraits, named as the members of Girls.</summary>
    public List<Sprite> chibiSprites = [];
    public Sprite? NewGameSprite, NewGameHighlightedSprite, NewGamePlusSprite, NewGamePlusHighlightedSprite;

    public bool IsEmpty => noDataText.Object.Parent!.ActiveSelf;

    /// <param name="game">Null while the slot is empty.</param>
    public void Init(int slotId, SaveDataContainer? game, Action click)
    {
        string slot = slotId.ToString(CultureInfo.InvariantCulture);
        bool hasName = game is { mcName: not "" }, isNewGamePlus = hasName && game!.hasClearData == "1";
        noDataText.Object.Parent!.SetActive(!hasName);   // with its quill
        noDataText.Text = $"{LocalizationService.GetLocalizedText("slotText")} {slot}";
        slotNoText.Text = hasName ? slot : "";
        charaName.Text = game?.mcName ?? "";
        date.Text = hasName ? game!.Moment : "";
        var saved = game?.Saved.LocalDateTime ?? default;
        rDate.Text = hasName ? LocalizationService.GetLocalizedText("savedDateText", saved.Year, saved.Month, saved.Day) : "";
        rTime.Text = hasName ? MedivalDateTime.GetTimeString(saved.Hour, saved.Minute, useMilitary: false) : "";
        grillImg.Sprite = chibiSprites.Find(portrait => portrait.Name == game?.highestGirl);
        imgPanel.SetActive(hasName && grillImg.Sprite is not null);
        NGPlusText.SetActive(isNewGamePlus);
        starDifficulty.SetActive(hasName && game!.difficulty == "1");
        borderImage.Sprite = isNewGamePlus ? NewGamePlusSprite : NewGameSprite;
        var lit = isNewGamePlus ? NewGamePlusHighlightedSprite : NewGameHighlightedSprite;
        var button = Object.Need<Button>();
        button.SpriteStates = new(lit, lit, lit);
        button.Clicked.Set(click);
    }
}
