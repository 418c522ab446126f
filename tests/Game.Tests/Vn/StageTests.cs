/*
 * Runs portrait, emote and effect rows on a headless stage and checks what the player would see of
 * the characters. StoryStage takes the rows, starts them, and hands out characters by name;
 * Seconds and Frames then move time on, so a test can look before, during and after a movement.
 * Checks made before the first step see only what the rows did on their own. Places are looked up
 * by name at the moment of the check, and sprites are compared by name, which ties these tests to
 * the picture names in the resources.
 */
using Fallowmere.Vn;

namespace Fallowmere.Game.Tests.Vn;

public sealed class StageTests
{
    /// <summary>
    /// Counting from 0, column 1 is who, 2 the face, 5 Show or Hide, 6 the place, 7 whether she
    /// walks, 8 where from, 9 the seconds and 10 whether the row waits. The 1 at the end does not
    /// hold up the rows after Rozera: tests below find their effect as soon as the stage is built.
    /// </summary>
    const string ShowRozera = "portrait\tRozera\tsmile\t\t\tShow\tLeft\t0\t\t\t1";

    /// <summary>
    /// Asks the current stage anew at each call, so a value read after a window change belongs to
    /// the new window. An unknown name ends in a null reference here.
    /// </summary>
    static System.Numerics.Vector2 Place(StoryStage stage, string name) => stage.People.CurrentStage.GetPosition(name)!.Position;

    [Fact]
    public void Somebody_comes_in_at_her_place_with_her_face_and_fades_in()
    {
        using var stage = new StoryStage(ShowRozera);
        var rozera = stage["Rozera"];
        // A range and not 0, as the fade may already have taken its first step.
        Assert.InRange(rozera.Picture.Opacity, 0, .1f);
        Assert.True(rozera.Object.Position.X < Place(stage, "Left").X);   // a step away
        stage.Seconds(.5);
        Assert.Equal(1, rozera.Picture.Opacity);
        Assert.Equal("smile", rozera.CurrentExpression);
        Assert.Equal("mouth-smile", rozera.Picture.SpriteOf("Mouth"));
        // Exact equality: the movement has to finish on the place itself and not merely near it.
        Assert.Equal(Place(stage, "Left"), rozera.Object.Position);
    }

    [Fact]
    public void Who_comes_in_while_the_window_changes_stands_at_her_place()
    {
        using var stage = new StoryStage(ShowRozera);
        // The window turns upright while she is still on her way. Place is read only afterwards,
        // so a goal kept from the old window would show as a distance.
        stage.Host.Loop.Renderer.Surface = new(720, 1280);
        stage.Seconds(1);
        Assert.Equal(0, (Place(stage, "Left") - stage["Rozera"].Object.Position).Length(), 1e-3);
    }

    [Fact]
    public void Who_leaves_and_comes_back_in_one_frame_is_seen()
    {
        // Show, Hide and Show run with no frame between them. Full opacity proves that the
        // fade-out did not win, and the single character that no second copy was left behind.
        using var stage = new StoryStage(ShowRozera, "portrait\tRozera\t\t\t\tHide\t\t0\t\t\t1", ShowRozera);
        stage.Seconds(1);
        Assert.Equal(1, stage["Rozera"].Picture.Opacity);
        Assert.Single(stage.People.Characters);
    }

    [Fact]
    public void A_walk_ends_at_its_goal_and_turns_there()
    {
        // She walks from Left to Right in half a second. After 0.2 s she must be clearly between
        // the two; after 0.7 s she stands exactly at Right, with a scale of -1 that mirrors her.
        using var stage = new StoryStage("portrait\tVel\tangry\t\t\tShow\tRight\t1\tLeft\t0.5\t1");
        stage.Seconds(.2);
        Assert.InRange(stage["Vel"].Object.Position.X, Place(stage, "Left").X + .1f, Place(stage, "Right").X - .1f);
        stage.Seconds(.5);
        Assert.Equal(Place(stage, "Right"), stage["Vel"].Object.Position);
        Assert.Equal(-1, stage["Vel"].Object.LocalScale.X);
    }

    [Theory]
    [InlineData("VA_Squire_Hup", .08f, "mouth-talk-2", "mouth-talk-3")]
    [InlineData("VA_Squire_Hm", .38f, "mouth-neutral", "mouth-neutral")]   // between two of them
    public void The_mouth_follows_the_voice(string sound, float second, params string[] mouths)
    {
        using var stage = new StoryStage(ShowRozera);
        var voice = Resources.Find<AudioClip>("sounds/" + sound)!;
        // LoudnessAt gives null until the sound can be measured. This waits in real time, up to
        // five seconds, because stage frames would not bring it nearer.
        Assert.True(SpinWait.SpinUntil(() => voice.LoudnessAt(second) is not null, 5000));
        // One frame at loudness 1 comes first, so the neutral mouth of the second case has to be
        // reached from a speaking one.
        stage["Rozera"].SetSpeaking(true, 1);
        stage.Frames();
        stage["Rozera"].SetSpeaking(true, voice.LoudnessAt(second));
        stage.Seconds(.1);
        // Either name will do, since the mouth may change between neighbouring shapes while the
        // tenth of a second passes.
        Assert.Contains(stage["Rozera"].Picture.ShownNow("Mouth")!.Name, mouths);
    }

    [Fact]
    public void A_wink_lasts_until_the_next_expression()
    {
        // The camera row holds the last portrait row back for 0.1 s. That is why the wink is still
        // there when the stage is built, in spite of the emote and eye rows after it, and gone
        // after 0.2 s.
        using var stage = new StoryStage(ShowRozera, "bodyPart\tRozera\tLEye=eye-L21", "emote\tRozera\tblush", "eyeDirection\tRozera\tLeft", "shakeCamera\t0.1\t0,0\t1", ShowRozera);
        Assert.Equal("eye-L21", stage["Rozera"].Picture.SpriteOf("LEye"));
        stage.Seconds(.2);
        Assert.NotEqual("eye-L21", stage["Rozera"].Picture.SpriteOf("LEye"));
    }

    [Theory]
    [InlineData("bounce\tRozera\t3\t0.4")]
    [InlineData("shake\tRozera\t0.5\t0.1,0.1,0")]
    public void An_effect_moves_her_while_the_story_goes_on_and_leaves_her_in_place(string effect)
    {
        // The sign in the third row is there at once, so the effect does not hold the story. She
        // is off her place after 0.1 s and exactly back on it after 1.6 s, when both effects are
        // over.
        using var stage = new StoryStage(ShowRozera, effect, "emote\tRozera\tsweat");
        Assert.Contains("sweat", stage["Rozera"].EmoteStrings);
        stage.Seconds(.1);
        Assert.NotEqual(Place(stage, "Left"), stage["Rozera"].Object.Position);
        stage.Seconds(1.5);
        Assert.Equal(Place(stage, "Left"), stage["Rozera"].Object.Position);
    }

    [Fact]
    public void Unknown_names_give_the_usual_face_and_place()
    {
        // Neither "furious" nor "Roof" exists. The row still runs, with "neutral" and "Middle" in
        // their stead.
        using var stage = new StoryStage("portrait\tRozera\tfurious\t\t\tShow\tRoof\t0\t\t\t1");
        stage.Seconds(.5);
        Assert.Equal("neutral", stage["Rozera"].CurrentExpression);
        Assert.Equal(Place(stage, "Middle"), stage["Rozera"].Object.Position);
    }

    [Theory]
    [InlineData("Left", "eye-L02R")]
    [InlineData("Right", "eye-L02L")]   // mirrored, as she looks to the left there
    public void Eyes_turn_to_the_left_as_the_player_sees_it(string position, string sprite)
    {
        // The direction is the player's, so the sprite depends on the side she stands on; the
        // portrait row has to come before the eye row.
        using var stage = new StoryStage($"portrait\tRozera\tsmile\t\t\tShow\t{position}\t0\t\t\t1", "eyeDirection\tRozera\tLeft");
        Assert.Equal(sprite, stage["Rozera"].Picture.SpriteOf("LEye"));
    }

    [Fact]
    public void A_sign_lasts_until_the_next_expression()
    {
        // One row may carry several signs, separated by commas with spaces around them. Setting a
        // face directly, without a row, must clear them as well.
        using var stage = new StoryStage(ShowRozera, "emote\tRozera\tblush, sweat");
        Assert.Equal("emote-blush", stage["Rozera"].Picture.SpriteOf("blush"));
        stage["Rozera"].SetExpressionConfig("sad");
        Assert.Equal("", stage["Rozera"].Picture.SpriteOf("blush"));
    }

    [Fact]
    public void The_mouth_moves_while_she_speaks_and_rests_after()
    {
        using var stage = new StoryStage(ShowRozera);
        var picture = stage["Rozera"].Picture;
        stage["Rozera"].SetSpeaking(true);
        // Three different mouths are asked for, so flapping between two is not enough. A frame
        // without a mouth picture would count as one more entry, null.
        var seen = new HashSet<string?>();
        for (int i = 0; i < 60; i++)
        {
            stage.Frames();
            seen.Add(picture.ShownNow("Mouth")?.Name);
        }
        Assert.True(seen.Count >= 3);
        stage["Rozera"].SetSpeaking(false);
        // No frame runs between the stop and this check: the resting mouth has to come back at
        // once.
        Assert.Equal("mouth-smile", picture.ShownNow("Mouth")?.Name);
    }

    [Theory]
    [InlineData("smile", true)]
    [InlineData("laugh", false)]   // closed already
    public void Open_eyes_blink_within_five_seconds(string expression, bool blinks)
    {
        using var stage = new StoryStage($"portrait\tRozera\t{expression}\t\t\tShow\tLeft\t0\t\t\t1");
        var seen = new HashSet<string?>();
        // A blink is short, so every frame is looked at. At 60 frames a second, 330 frames are 5.5
        // s, a little more than the five in which a blink is due.
        for (int i = 0; i < 330; i++)
        {
            stage.Frames();
            seen.Add(stage["Rozera"].Picture.ShownNow("REye")?.Name);
        }
        Assert.Equal(blinks, seen.Contains("eye-R21"));
    }

    [Fact]
    public void Somebody_without_a_drawn_face_changes_by_whole_pictures()
    {
        // The bodies are whole pictures named like faces. An empty face leaves the body the
        // template has, and "squire" finds "Squire" in spite of its small letter.
        const string person = """
            <Object name="Baker" size="400,400">
              <SplitCharacter nameText="Baker" bodies="Dizi,Squire" />
              <CharacterPicture bundle="portraits"> <parts> <CharacterPart name="body" sprite="Dizi" /> </parts> </CharacterPicture>
            </Object>
            """;
        using var stage = new StoryStage([("templates/Baker.xml", person)]);
        var baker = Resources.Load<SceneObject>("Baker")!.Copy(active: false).Need<SplitCharacter>();
        Assert.Equal("Dizi", stage.People.ShowCharacter(baker, "", "", "Left", 0).Picture.SpriteOf("body"));
        Assert.Equal("Squire", stage.People.ShowCharacter(baker, "squire", "", "Left", .3f).Picture.SpriteOf("body"));
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("1", true)]
    [InlineData("0", false)]
    public void A_row_can_wait_for_somebody_drawn_whole(string wait, bool waits)
    {
        const string drawn = "who=\"Pamu\"", whole = """
            <Object name="Pamu" size="400,400">
              <SplitCharacter nameText="Pamu" bodies="Dizi,Squire" />
              <CharacterPicture bundle="portraits"> <parts> <CharacterPart name="body" sprite="Dizi" /> </parts> </CharacterPicture>
            </Object>
            """;
        string cast = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "StreamingAssets/templates/Vn/Cast.xml"));
        // Swaps a line of the real cast for this person. The entry must stay on one line with
        // who="Pamu" in it, or nothing is replaced and the test runs on the usual Pamu.
        cast = string.Join('\n', cast.Split('\n').Select(line => line.Contains(drawn) ? whole : line));
        using var stage = new StoryStage([("templates/Vn/Cast.xml", cast)], $"portrait\tPamu\tsquire\t\t\tShow\tLeft\t0\t\t\t{wait}");
        // The portrait is the only row, so the script is through at once unless the row waits for
        // the change of picture. An empty column waits just as 1 does.
        Assert.Equal(!waits, stage.IsThrough);
        stage.Seconds(.5);
        Assert.True(stage.IsThrough);
    }

    [Theory]
    [InlineData("angry2", TalkingMouthModes.DEFAULT, "mouth-angry-2")]
    [InlineData("angry2", TalkingMouthModes.NORMAL, "mouth-talk-2")]
    [InlineData("smile", TalkingMouthModes.DEFAULT, "mouth-talk-2")]
    [InlineData("smile", TalkingMouthModes.ANGRY, "mouth-angry-2")]
    public void Faces_named_for_their_anger_talk_with_angry_mouths(string face, TalkingMouthModes mode, string mouth)
    {
        using var stage = new StoryStage(ShowRozera);
        var rozera = stage["Rozera"];
        // Only the name and the mode change; the sprites remain those of her smile. DEFAULT goes
        // by the name, so "angry2" talks angrily, while a stated mode overrules the name in both
        // directions.
        rozera.SetExpressionConfig(new ExpressionSet(face, rozera.CurrentExpressionSet!.Config, mode));
        rozera.Object.Need<SplitCharacterMouthMoveHandler>().UpdateMouth(2);
        Assert.Equal(mouth, rozera.Picture.ShownNow("Mouth")!.Name);
    }

    /// <summary>Every sprite that a face names, and those for talking and signs.</summary>
    [Fact]
    public void Everybody_has_all_six_faces()
    {
        using var stage = new StoryStage();
        foreach (string name in new[] { "Rozera", "Beatrice", "Giselle", "Vel", "Ruzaru", "Dizi", "Squire" })
        {
            var person = stage.Waiting(name);
            // The first set is the least she must have; further faces are allowed.
            Assert.Superset(new HashSet<string> { "smile", "neutral", "sad", "angry", "surprised", "concerned" }, person.GetExpressionsNames().ToHashSet());
            var mouth = person.Object.Need<SplitCharacterMouthMoveHandler>();
            // Gathers names from the faces, the parts as they start, and both rows of talking
            // mouths. Empty names stand for no picture and are left out before loading.
            var sprites = person.Expressions.SelectMany(set => set.Config.Values)
                .Concat(person.Picture.parts.Select(part => part.sprite)).Concat(mouth.normalMouthNames).Concat(mouth.angryMouthNames);
            Assert.All(sprites.Where(sprite => sprite != "").Distinct(), sprite => Assert.NotNull(person.Picture.Load(sprite)));
        }
    }

    [Fact]
    public void A_window_that_draws_only_what_changes_shows_the_whole_scene()
    {
        using var stage = new StoryStage("bgchange\tPLAZA\t\t\t\t0\t0\t0\tFade", ShowRozera, "portrait\tVel\tangry\t\t\tShow\tRight\t1\tMiddle\t0.5\t1",
            "bounce\tRozera\t2\t0.4", "say\tRozera\t\tA line with {b}some{/b} words.\t\t");
        // Created after the stage because it takes the renderer of the current loop.
        using var picture = new Runtime.Tests.KeptPicture(GameLoop.Current.Renderer);
        for (int i = 0; i < 40; i++)
        {
            stage.Frames(5);
            // Forty rounds of five frames cover the fade, the walk, the bounce and the text. The
            // round number is in both pairs only so that a failure tells when it happened.
            Assert.Equal((i, 0), (i, picture.CountWrongPixels()));
        }
    }
}
