namespace Fallowmere.Town;

/// <summary>What the heroines can be asked about. They stand in the order of <c>Girls</c>.</summary>
public sealed class TopicsData
{
    public List<TopicGirl> topicGirls = [];

    /// <summary>The topics that a story variable opens, heroine by heroine.</summary>
    public List<TopicGirlTopics> GetUnlockedTopicsByUnlockVariable(string variable) =>
    [
        .. from girl in topicGirls
           let topics = girl.topicBatch.SelectMany(batch => batch.topics).Where(topic => topic.unlockVariable == variable).ToArray()
           where topics.Length > 0
           select new TopicGirlTopics(girl.id, topics)
    ];
}

public readonly record struct TopicGirlTopics(int grillID, Topic[] topics);

public sealed class TopicGirl
{
    public int id;
    public string name = "";
    public List<TopicBatch> topicBatch = [];
}

public sealed class TopicBatch
{
    public int level;
    public List<Topic> topics = [];
}

public sealed class Topic
{
    public string id = "", name = "";

    /// <summary>The topic's story scene, and the key of its caption.</summary>
    public string assetName = "";

    /// <summary>Empty: always open.</summary>
    public string unlockVariable = "";

    /// <summary>The story sets it: the squire knows what she says to it.</summary>
    public string AskedVariable => "asked_" + assetName;

    /// <summary>While it reads true, the topic does not use up the day's talk.</summary>
    public string limitVariable = "";
    public bool isUnlocked = true;
}
