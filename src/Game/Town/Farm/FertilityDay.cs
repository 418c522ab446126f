using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;

namespace Fallowmere.Town;

/// <summary>Sowing day: the whole town dances on the plaza, and the squire hears of it in the morning and when he first comes there.</summary>
public sealed class FertilityDayScript : Component
{
    /// <summary>Under these names the day remembers what he has been told, whatever scenes he goes through.</summary>
    const string InTheMorning = "sowingMorning", OnThePlaza = "sowingPlaza";

    static bool IsToday => VNDataManager.Instance?.GetBool("Is_FertilityDay") == true;

    protected override void OnStarted()
    {
        Listen(TownController.Needed.OnProcessNewDay, _ => BeginDay());
        Listen(NewTownPlacesController.Needed.OnTransitionToPlace, EnterPlace);
        BeginDay();
    }

    /// <summary>Once he sees the town: the day's card may still cover it, and a story of the morning takes it away before.</summary>
    static void BeginDay()
    {
        if (Popup.Find<TimeTransitionCanvasScript>() is { } card) card.OnTimeTweenEnd.Once(Announce);
        else Announce();

        static void Announce() => TransitionHandler.Instance?.OnceClear(() => TellOnce(InTheMorning, "fertilityDay_0", "fertilityDay_1"));
    }

    static void EnterPlace(TownLocations place)
    {
        if (place == TownLocations.PLAZA) TellOnce(OnThePlaza, "fertilityDay_2", "fertilityDay_3");
    }

    static void TellOnce(string when, params string[] lines)
    {
        if (IsToday && PlayerDataContainer.Needed.animPrefsList.TryAdd(when, true)) TownController.Instance?.townSayDialogue?.Narrate(lines);
    }
}

/// <summary>The squire may ask a heroine to dance. Who hardly knows him declines.</summary>
public sealed class FertilityCanvasController : Popup
{
    public const string Scene = "sowing";

    static readonly string[] askOutQuestions = ["fertilityDay_4", "fertilityDay_5"], cantAskOutText = ["fertilityDay_6", "fertilityDay_7", "fertilityDay_8"];

    Girls TargetGrill;

    public static FertilityCanvasController? Instance => Find<FertilityCanvasController>();

    static TownSayDialogue? Dialogue => TownController.Instance?.townSayDialogue;

    public void Init(Girls girl)
    {
        TargetGrill = girl;
        string name = HeroineFiles.Of(girl).Name;
        bool isWilling = VNDataManager.Instance?.GetBool("Can_FertilityDay_" + char.ToUpperInvariant(name[0]) + name[1..]) == true;
        Open();
        if (Dialogue is not { } box) return;
        box.SetActive(true);
        var person = box.FindSpeaker(girl) is SplitCharacter known
            ? SplitCharacterController.Instance?.ShowCharacter(known, isWilling ? "smile" : "concerned", "", "", .3f) : null;
        if (!isWilling)
        {
            box.Narrate([Chance.Rules.Pick(cantAskOutText)], Close);
            person?.ForceDim(false);   // who is told about does not speak, and is seen all the same
            return;
        }
        box.SetNullCharacter();
        person?.ForceDim(false);
        box.SetNextMaskActive(false);
        box.TownShowUI();
        box.Say(LocalizationService.GetLocalizedText(Chance.Rules.Pick(askOutQuestions)), waitForInput: false);
        box.AddNewChoice(LocalizationService.GetLocalizedText("fertilityDay_9"), PlayFertilityDayScene);
        box.AddNewChoice(LocalizationService.GetLocalizedText("fertilityDay_10"), Close);
        box.SetChoicesPanelActive(true);
    }

    public void PlayFertilityDayScene()
    {
        if (TransitionHandler.Instance is not { } transition) return;
        transition.OnceDark(() => SceneDownloaderHelper.LoadScene(HeroineFiles.Of(TargetGrill).Stories, Scene), fadeIn: false);
    }

    public override void Close()
    {
        if (!Finish()) return;
        Dialogue?.Clear();
        Dialogue?.TownHideUI();
    }
}
