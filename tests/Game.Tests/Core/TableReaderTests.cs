/*
 * Feeds short pieces of XML to TableReader and checks the objects that come out, or the message
 * when the XML does not fit the class. The samples cover the shapes the tables use: lists with or
 * without an element around them, values in attributes or in the text, and mistakes that must be
 * told with their line.
 */
using Fallowmere.Campaign;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Core;

public sealed class TableReaderTests
{
    [Fact]
    public void Lists_stand_in_an_element_of_their_own_or_in_the_parent()
    {
        // Groups, keys and file names each stand in a list element of their own. The attribute
        // "character" fills the member characterName, so the names in XML and in code may differ.
        var voices = TableReader.Read<MobVoiceData>("""
            <MobVoiceData><MobVoiceGroups>
              <MobVoiceGroup groupName="wolf" character="Wolf">
                <VoiceKeys><VoiceKey key="hurt"><FileNames><FileName>yelp1</FileName><FileName>yelp2</FileName></FileNames></VoiceKey></VoiceKeys>
              </MobVoiceGroup>
            </MobVoiceGroups></MobVoiceData>
            """);
        Assert.Equal("Wolf", voices.GetGroup("wolf")!.characterName);
        Assert.Equal(["yelp1", "yelp2"], voices.GetGroup("wolf")!.voiceKeys[0].fileNames);

        // Here the lists have no element around them: girls, batches and topics stand directly in
        // their parents. The result pairs the number of the girl with her topics, whose ids remain
        // strings.
        var topics = TableReader.Read<TopicsData>("""
            <TopicsData><TopicGirl id="1" name="Beatrice"><TopicBatch level="0"><Topic id="4" unlockVariable="met" /></TopicBatch></TopicGirl></TopicsData>
            """);
        var (girl, found) = Assert.Single(topics.GetUnlockedTopicsByUnlockVariable("met"));
        Assert.Equal((1, "4"), (girl, found[0].id));

        // The name of the element decides the kind of reward: gold gives a type and a quantity of
        // 5, item gives an id. The item without a Value gets the default quantity of the record.
        var medals = TableReader.Read<AchievementDataMobile>("""
            <AchievementDataMobile><achievements><AchievementMobile><rewards><gold Value="5" /><item id="110" Value="2" /><item id="190" /></rewards></AchievementMobile></achievements></AchievementDataMobile>
            """);
        Assert.Equal([new(REWARD_TYPES.GOLD, Quantity: 5), new(ItemID: 110, Quantity: 2), new(ItemID: 190)], medals.achievements[0].RewardList);
    }

    [Fact]
    public void The_text_of_an_element_is_its_value()
    {
        // The title comes from the text between the tags, while the attributes of the same element
        // are turned into a bool and a float.
        var settings = TableReader.Read<SettingsData>("""
            <SettingsData><SettingHeader id="0">soundText</SettingHeader><SettingSlider id="1" isVol="true" prefKey="x" defaultValue="0.5">volText</SettingSlider></SettingsData>
            """);
        Assert.Equal("soundText", settings.Headers[0].title);
        Assert.Equal(("volText", true, .5f), (settings.Sliders[0].title, settings.Sliders[0].isVol, settings.Sliders[0].defaultValue));

        var credits = TableReader.Read<VNCreditsData>("""
            <VNCreditsData><VNCreditsMainHeader name="a"><VNCreditsSubHeader name="b" format="1"><VNCreditsText>x</VNCreditsText><VNCreditsText>y</VNCreditsText></VNCreditsSubHeader></VNCreditsMainHeader></VNCreditsData>
            """);
        Assert.Equal(["x", "y"], credits.VNCreditsMainHeader[0].VNCreditsSubHeader[0].VNCreditsText.Select(text => text.Value));
    }

    [Theory]
    [InlineData("<MobData>\n<Mob id='1' atack='3' /></MobData>", "line 2: Mob has no 'atack' (did you mean 'attack'?)")]
    [InlineData("<MobData>\n\n<Mob id='one' /></MobData>", "line 3: 'one' is no number")]
    [InlineData("<Mobs />", "line 1: expected 'MobData', found 'Mobs'")]
    public void A_mistake_is_told_with_its_line(string xml, string message) =>
        Assert.Equal(message, Assert.Throws<TableException>(() => TableReader.Read<MobData>(xml)).Message);
}
