/*
 * Maps the path of a question to the method that answers it, and lists what is added to the answer
 * at sign-in. LocalGameServer checks the checksum, the fields and, where needed, the session
 * first, and calls the entry from inside a change of the store. The method returns the members of
 * the answer, or throws a Refusal that becomes an error reply. Where the endpoint lists the
 * members of its answer, others are dropped before sealing, so a new member must be listed there
 * too.
 */
namespace Fallowmere.LocalServer;

using Table = Dictionary<string, object?>;

/// <summary>Who answers what. A subject is a file of its own with methods from a question to the members of the answer.</summary>
static class Handlers
{
    /// <summary>
    /// The keys end in "?" because LocalGameServer appends one before it looks a path up:
    /// "/get_gem_ad" is found as "/get_gem_ad?". A path must also stand in Endpoints.All, spelled
    /// the same, or it gets a 404 before this table is asked; one that stands only there makes the
    /// lookup here throw. Paths that begin with "/debug_" are refused unless IsForDevelopers is
    /// set.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Func<Question, Table>> All = new Dictionary<string, Func<Question, Table>>
    {
        ["/register?"] = SignIn.Register,
        ["/log_in?"] = SignIn.LogIn,
        ["/session?"] = SignIn.Session,
        ["/validate_fb?"] = SignIn.Validate,

        ["/get_save_upload_link?"] = CloudSaves.GetUploadLink,
        ["/cloud_save_upload_done?"] = CloudSaves.Done,
        ["/get_save_download_link?"] = CloudSaves.GetDownloadLink,
        ["/get_bugreport_upload_link?"] = CloudSaves.GetReportLink,

        ["/get_squire_asset?"] = Packages.GetAsset,
        ["/get_squire_assets?"] = Packages.GetAssets,
        ["/get_squire_vn_scenes?"] = Packages.GetAssets,
        ["/get_squire_asset_meta?"] = Packages.GetMetas,
        ["/check_for_updates?"] = Packages.GetMetas,
        ["/get_download_link?"] = Packages.GetAsset,
        ["/get_download_links?"] = Packages.GetAssets,

        ["/get_squire_choice_data?"] = Choices.GetPrices,
        ["/get_squire_bought_choices?"] = Choices.GetBought,
        ["/buy_squire_choice?"] = Choices.Buy,
        ["/get_user_presents?"] = Presents.Look,
        ["/get_user_present?"] = Presents.Open,
        ["/get_all_user_presents?"] = Presents.OpenAll,

        ["/get_squire_current_gems?"] = Gems.Get,
        ["/buy_squire_gold?"] = Gems.BuyGold,
        ["/buy_squire_energy?"] = Gems.BuyEnergy,
        ["/get_gem_ad?"] = Gems.TakeOffer,
        ["/get_energy_ad?"] = Gems.TakeEnergyOffer,
        ["/validate_squire_transations?"] = Journal.Validate,

        ["/check_squire_daily_login?"] = DailyGifts.Look,
        ["/get_squire_daily_login?"] = DailyGifts.Take,
        ["/check_squire_daily_gacha?"] = DailyGifts.LookAtDraw,
        ["/get_squire_daily_gacha?"] = DailyGifts.Draw,
        ["/get_gacha_ad?"] = DailyGifts.DrawAgain,
        ["/get_achievement_gem?"] = Achievements.Claim,
        ["/get_achievements_gem?"] = Achievements.ClaimAll,
        ["/get_daily_quest_gem?"] = Achievements.ClaimMission,
        ["/send_mission_progress?"] = Achievements.KeepMissions,
        ["/refresh_daily_mission?"] = Achievements.RenewMissions,

        ["/debug_squire_reset_login?"] = DailyGifts.Reset,
        ["/debug_reset_daily_gacha?"] = DailyGifts.ResetDraw,
        ["/debug_squire_add_gems?"] = Gems.Add,
        ["/debug_social_login?"] = SignIn.Identify,
        ["/debug_reset_ads?"] = Gems.ResetOffers,
    };

    /// <summary>Each adds what the game needs to know of its subject when it begins.</summary>
    public static readonly IReadOnlyList<Action<Question, Account, Table>> OnSignIn = [Packages.Announce, Choices.Announce, Presents.Announce];
}
