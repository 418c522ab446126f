using Fallowmere.Core;
using Fallowmere.Server;
using Fallowmere.Shell;
using KRVBase;

namespace Fallowmere.Vn;

/// <summary>The choices of the story that cost gems. The server tells the prices and what has been bought at each sign-in.</summary>
public static class ChoicesListService
{
    /// <summary>All prices at once. What they lack is free.</summary>
    public static void ParseChoiceDataFromResponse(IEnumerable<Fields> prices) =>
        GameData.ChoicePrices = prices.ToDictionary(price => price.Text("choice_id"), price => price.Int("cost"));

    public static void ParseBoughtChoicesFromResponse(IEnumerable<Fields> bought)
    {
        foreach (var choice in bought) GameUtility.GetGameData()?.SetChoiceUnlocked(choice.Text("choice_key"));
    }

    /// <summary>Asks the player, and then the server.</summary>
    /// <param name="host">What shows the choice; it may be gone when the answer comes.</param>
    public static void Buy(string id, int price, Component host, Action bought)
    {
        if (PlayerAccount.Gems < price) PopupService.Needed.ShowNotEnoughGems();
        else PopupService.Instance?.ShowConfirmationPopup(() => host.StartRoutine(Pay()), null,
            LocalizationService.GetLocalizedText("buyChoiceConfirmText", price),
            $"{LocalizationService.GetLocalizedText("quantityHeldText")}: {PlayerAccount.Gems}");

        IEnumerator<Wait> Pay()
        {
            var call = ServerService.Ask("/buy_squire_choice?", ("choice_id", id));
            yield return Wait.For(call.Behind("contactServerText"));
            if (call.Answer is not { } answer) yield break;
            PlayerAccount.Take(answer);
            GameUtility.GetGameData()?.SetChoiceUnlocked(answer.Text("choice_id"));
            SoundService.Instance?.PlaySFX("SFX_cam_loot_cash");
            bought();
        }
    }
}
