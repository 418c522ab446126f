using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Server;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Extras;

/// <summary>Every operation of the sound service on a button, and what is heard of it.</summary>
public sealed class SoundTestSample : Popup
{
    /// <summary>Buttons ask for the first or the second; any other number is silence.</summary>
    static readonly string[] Songs = ["BGMFarm", "BGMTavern"], Effects = ["BirdsOneSFX", "KettleSFX"], Voices = ["GooseHonkSFX", "CowMooSFX"];

    public bool BGM_willFade = true, SFX_concurrently = true;
    public Label? playing;

    static SoundService Sounds => SoundService.Needed;

    protected override void OnStarted() => Open();

    public void PlayBGM(int index) => Sounds.PlayBGM(Pick(Songs, index), BGM_willFade, fadeIn: true);
    public void PlaySFX(int index) => Sounds.PlaySFX(Pick(Effects, index), SFX_concurrently);
    public void PlayLoopingSFX(int index) => Sounds.PlayLoopingSound(Pick(Effects, index));
    public void StopLoopingSFX(int index) => Sounds.StopLoopingSound(Pick(Effects, index));
    public void PlayVA(int index) => Sounds.PlayVoice(AssetBundleConstants.SOUND_ASSETS, Pick(Voices, index));
    public void StopAllLoopingSounds() => Sounds.StopAllLoopingSounds();
    public void PauseBGM() => Sounds.PauseBGM();
    public void ResumeBGM() => Sounds.ResumeBGM();
    public void StopBGM() => Sounds.StopBGM();
    public void PauseAllSound() => Sounds.PauseAllSounds();
    public void ResumeAllSound() => Sounds.ResumeAllSounds();
    public void StopAllSound() => Sounds.StopAllSounds();

    static string Pick(string[] names, int index) => names.ElementAtOrDefault(index - 1) ?? "";

    protected override void Tick()
    {
        if (playing is not null) playing.Text = string.Join('\n', Sounds.GetAllAudioComponents().Where(source => source.IsPlaying).Select(source => source.Clip?.Name));
    }
}

/// <summary>Spends hours on something. What would lead into the night cannot be chosen.</summary>
public sealed class GameMenuTimeSelectionUISample : Popup
{
    /// <summary>The way there and back.</summary>
    const int Around = 150;

    public TownActivityBase? activity;
    public Button? oneHrButton, threeHrButton, fiveHourButton;
    public Label? clock;

    protected override void OnStarted()
    {
        Open();
        ShowTime();
    }

    public void DoActivity(int minutes)
    {
        activity!.SetTimeDuration(minutes);
        activity.SelectActivity();
        ShowTime();
    }

    void ShowTime()
    {
        var now = TimeDataContainer.Needed.CurrentDateTime;
        foreach (var (button, hours) in new[] { (oneHrButton, 1), (threeHrButton, 3), (fiveHourButton, 5) })
            if (button is not null) button.interactable = !now.CheckIfNewDay(hours * 60 + Around);
        if (clock is not null) clock.Text = string.Create(CultureInfo.InvariantCulture, $"{now.Hour}:{now.Mins:00}");
    }
}

/// <summary>Changes the quality of all pictures that lie in bundles with several, and shows one of them.</summary>
public sealed class QualitySample : Popup
{
    protected override void OnStarted() => Open();

    public void Choose(int level)
    {
        Preferences.Current.SetInt(GameData.PLAYER_PREFS_VERSION + GameConstants.T_QUALITY_LEVEL, level);
        SettingEffects.Apply(GameConstants.T_QUALITY_LEVEL);
    }
}

/// <summary>A button whose pictures come out of a bundle, for a stage that is open and for one that has been won.</summary>
public sealed class ButtonPicturesSample : Popup
{
    public AssetBundleVariantButtonLoader? button;

    protected override void OnStarted()
    {
        Open();
        Choose("Next");
    }

    public void Choose(string stage) => button?.LoadButtonSprites("campaignsprites", "Stage" + stage, "StageLocked", $"Stage{stage}Hover", "StageLocked");
}

/// <summary>An older page of the options: the account, its copy on the server, and the letters.</summary>
public sealed class OptionsFBScript : Popup
{
    public SettingsLogin? account;
    public Button? FB_Bind, UploadBtn;

    protected override void OnStarted()
    {
        FBService.Network ??= new LocalSocialNetwork();
        account!.bound = InitButtons;
        InitButtons();
        Open();
    }

    void InitButtons() => UploadBtn?.Object.SetActive(SettingsLogin.IsBound);

    public void BindFB() => PopupService.Needed.ShowConfirmationPopup(account!.OnFBLoginPress, null, LocalizationService.GetLocalizedText("fbConnectQuestion"));
    public void UploadSave() => account!.UploadSave();
    public void DownloadSave() => account!.DownloadSave();
    public void GetAllPresents() => SquirePresentService.Needed.ClaimAllPresents(() => { });
}

public sealed class GameMenuUIOptionsSample : Popup
{
    protected override void OnStarted() => Open();

    public void OnClickSettings() => PopupService.Needed.ShowOptionsPopup();
    public void OnClickBack() => Close();
    public void OnClickExitToMain() => SceneService.Needed.LoadScene(GameConstants.SCENE_MAIN_MENU);
}

/// <summary>Offers things to two slots.</summary>
public sealed class EquipmentSample : Popup
{
    const int FarmBoots = 310;

    readonly CharacterEquipment worn = new()
    {
        m_EquipmentSlots = [new(), new() { m_SpecifyMode = ItemSlot.SpecifyMode.ItemID, m_SpecifiedItemID = FarmBoots }],
        maxSlots = 2,
    };

    public Label? slots;

    protected override void OnStarted()
    {
        Open();
        Show(null);
    }

    /// <summary>Each slot gets what the one before has left.</summary>
    public void Offer(int item) => Show(worn.m_EquipmentSlots.Aggregate((ItemObject?)new ItemObject(item, 1), (left, slot) => slot.AttachItem(left)));

    void Show(ItemObject? left) => slots!.Text = $"""
        Worn: {Title(worn.m_EquipmentSlots[0].AttachedItemObject)}
        Farm boots: {Title(worn.m_EquipmentSlots[1].AttachedItemObject)}
        Left over: {Title(left)}
        """;

    static string Title(ItemObject? stack) => stack is null ? "nothing" : Item.Of(stack.ItemID).Title;
}

/// <summary>A text in every cipher that the game knows.</summary>
public sealed class CipherSample : Popup
{
    static readonly RC4 Stream = new("Fallowmere");

    public TextEntry? plain;
    public Label? hidden;

    protected override void OnStarted()
    {
        Open();
        Listen(plain!.Changed, Show);
        plain.Text = "A cow in the clover";
        Show(plain.Text);
    }

    void Show(string text) => hidden!.Text = text == "" ? "" : $"""
        Saves: {EncryptionExtensions.Encrypt(text)}
        Scripts: {KRVBase.KRVBaseUtilities.EncryptVNScenes(text)}
        RC4: {Convert.ToBase64String(Stream.Encrypt(text, System.Text.Encoding.UTF8))}
        """;
}

/// <summary>Tries the condition language of scripts and tables on a game that has just begun.</summary>
public sealed class ParserTester : Popup
{
    public TextEntry? textToParse;
    public Label? result;

    protected override void OnStarted()
    {
        Open();
        Listen(textToParse!.Changed, Show);
        textToParse.Text = "isMorning && !(strValue >= 7)";
        Show(textToParse.Text);
    }

    void Show(string text) => result!.Text = MyParser.Read(text, out string? mistake) is { } expression ? $"{expression}\n{MyParser.Parse(text)}" : mistake!;
}
