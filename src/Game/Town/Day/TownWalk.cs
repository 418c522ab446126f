using Fallowmere.Core;
using Fallowmere.Shell;
using Fallowmere.Vn;
using Plotwick;

namespace Fallowmere.Town;

/// <summary>A place on the squire's way through the town, and who is met there.</summary>
[Authored]
public sealed class TownStop
{
    public SpecificLocations place;

    /// <summary>Text of its name.</summary>
    public string title = "";

    /// <summary>Heard on arrival.</summary>
    public string sound = "";
    public SplitCharacter? who;
    public string face = "smile";

    /// <summary>Texts, said one after the other.</summary>
    public List<string> lines = [];

    /// <summary>A scene ("Folder/scene") that begins when the squire talks here, as long as the condition holds.</summary>
    public string story = "", storyWhen = "";

    public bool HasStory => story != "" && MyParser.Parse(storyWhen);
}

/// <summary>
/// The squire walks from place to place through the town and chats with the people there. Scenery, light and music follow the clock,
/// and the game is saved at each step.
/// </summary>
public sealed class TownWalk : Component, ITownDay, ITownNight
{
    /// <summary>Set once the story has led here.</summary>
    public const string ReachedTown = "town_reached";

    const float WalkTime = .6f, TypingSpeed = 50;
    const int WakeUpHour = 6;
    const string Typing = "Typing";
    const SpecificLocations Home = SpecificLocations.FARM_HOUSE_EXTERIOR;

    public List<TownStop> stops = [];
    public LocalizeText? title, line;
    public Label? speaker;
    public Image? ribbon;

    /// <summary>Seen while a story waits.</summary>
    public SceneObject? notice;

    int at, lineAt;
    long heardAt;
    SplitCharacter? shown;

    public bool fromLoad { set { } }   // both ways lead to the same morning

    static SaveGame? Saves => SaveGame.Instance;

    /// <summary>After a game was loaded. The screen is still black.</summary>
    public void ProcessNewDay() => TransitionHandler.Instance?.FadeInScene(false);

    protected override void OnActivated()
    {
        Listen(TimeDataContainer.Instance?.OnTimeUpdated, FollowClock);
        Listen(SqlText.OnLanguageChanged, Speak);
        TakeKeys();
    }

    /// <summary>So early that a popup which comes with the scene has them after it.</summary>
    void TakeKeys()
    {
        MobileGameMenuUI.Instance?.SetPlayerMap(true);
        if (Get<InputManager>() is not { } keys) return;
        keys.Init(null, true);
        GameMenuUI.Instance?.SwitchMenuInput(keys);
        keys.AssignFunctions(KBKeyTypes.OnLeftArrowKeyPressed, WalkBack, "");
        keys.AssignFunctions(KBKeyTypes.OnRightArrowKeyPressed, WalkOn, "hintWalkOn");
        keys.AssignFunctions(KBKeyTypes.OnEnterPressed, NextLine, "talkText");
        keys.AssignFunctions(KBKeyTypes.OnSpacePressed, NextLine, "");
    }

    protected override void OnStarted()
    {
        // The first place is the one that explains the town.
        bool isNew = VNDataManager.Instance?.GetBool(ReachedTown) != true;
        at = isNew ? 0 : Math.Max(0, stops.FindIndex(stop => stop.place == PlayerDataContainer.Instance?.LastPlayerSpecificLocation));
        VNDataManager.Instance?.SetData(ReachedTown, true);
        Arrive(0);
        Saves?.SaveGameOnMove();
    }

    // ---- Places ----

    public void WalkOn() => Walk(1);
    public void WalkBack() => Walk(-1);

    void Walk(int way)
    {
        SoundService.Instance?.PlaySFX("MapWalkSFX", playConcurrently: false);
        at = (at + way + stops.Count) % stops.Count;
        Arrive(WalkTime);
        SoundService.Instance?.PlaySFX(stops[at].sound, playConcurrently: false);
        Saves?.SaveGameOnMove();
    }

    void Arrive(float seconds)
    {
        var stop = stops[at];
        PlayerDataContainer.Instance?.SetPlayerLocation(stop.place);
        PlayerDataContainer.Instance?.SetPlayerLocation(Campaign.QLUtilities.ConvertSpecificLocationToLocation(stop.place));
        if (title is not null) title.Key = stop.title;
        ShowScenery(seconds);
        Meet(stop, seconds);
    }

    void ShowScenery(float seconds)
    {
        var time = BackgroundManager.CurrentTimeOfDay;
        string picture = KRVBackgroundManager.Instance?.GetBG(stops[at].place, time) ?? BackgroundManager.Black;
        if (seconds > 0) BackgroundManager.Instance?.CrossFadeBackground(picture, seconds);
        else BackgroundManager.Instance?.SwapBackground(picture);
        SoundService.Instance?.PlayBGM(time == DayStatuses.EVENING ? "BGMTownEvening" : "BGMTownDay");
    }

    // ---- People ----

    void Meet(TownStop stop, float seconds)
    {
        var stage = SplitCharacterController.Instance;
        stage?.GetCharacterOnStage(shown)?.SetSpeaking(false);
        if (shown is not null && shown != stop.who) stage?.RemoveCharacter(shown, seconds / 2);
        shown = stop.who;
        if (shown is not null) stage?.ShowCharacter(shown, stop.face, "", "Left", seconds).SetDimmed(false);
        if (ribbon is not null) ribbon.Sprite = Resources.Find<Sprite>("ui/Ribbon" + (shown?.Name ?? "Narrator"));
        speaker?.Object.Parent?.SetActive(shown is not null);
        lineAt = 0;
        Speak();
    }

    /// <summary>Shows all of a line that is still being said, and then the next. Who has a story to tell begins it.</summary>
    public void NextLine()
    {
        if (heardAt == Time.Frame) return;   // one button of the gamepad is both Enter and Space
        heardAt = Time.Frame;
        if (Tween.IsRunning(Object, Typing))
        {
            Tween.Finish(Object, Typing);
            return;
        }
        if (stops[at].HasStory)
        {
            TellStory(stops[at].story);
            return;
        }
        lineAt = (lineAt + 1) % stops[at].lines.Count;
        Speak();
    }

    static void TellStory(string key)
    {
        int slash = key.IndexOf('/');
        VNDataManager.Instance?.LoadVNScene(key[..slash], key[(slash + 1)..], loadScene: false);
        SceneService.Instance?.LoadScene(VNDataManager.VNScene);
    }

    void Speak()
    {
        if (line?.Get<Label>() is not { } label || stops.Count == 0) return;
        notice?.SetActive(stops[at].HasStory);
        if (speaker is not null) speaker.Text = SayDialog.NameOf(shown, "");
        line.Key = stops[at].lines[lineAt];
        line.Localize();
        int length = label.CharacterCount;
        var person = SplitCharacterController.Instance?.GetCharacterOnStage(shown);
        person?.SetSpeaking(true);
        Tween.Stop(Object, Typing);
        Tween.Value(Object, 0, length, length / TypingSpeed, count => label.VisibleCharacters = (int)count).Eased(Ease.Linear).Named(Typing)
            .Then(() => person?.SetSpeaking(false));
    }

    // ---- Time ----

    void FollowClock(MedivalDateTime time, float seconds)
    {
        ShowScenery(seconds);
        notice?.SetActive(stops[at].HasStory);
        if (TimeDataContainer.Instance is not { IsDayEnded: true } clock)
        {
            Saves?.SaveGameOnMove();
            return;
        }
        clock.IsDayEnded = false;
        QLDataContainerManager.Instance?.UpdateSaveDataOnNewDay();
    }

    /// <summary>In the small hours there is nothing left to do but sleep.</summary>
    public void HeadHome()
    {
        string remark = stops[at].place == Home ? "" : LocalizationService.GetLocalizedText("skipTimeHeadHomeText");
        PopupService.Instance?.ShowConfirmationPopup(Sleep, null, LocalizationService.GetLocalizedText("sleepText"), remark);
    }

    void Sleep()
    {
        if (TransitionHandler.Instance is not { Transitioning: false } transition) return;
        transition.OnceDark(() =>
        {
            at = Math.Max(0, stops.FindIndex(stop => stop.place == Home));
            Arrive(0);
            TimeDataContainer.Instance?.SetDateTime(WakeUpHour, 0);
        });
    }
}
