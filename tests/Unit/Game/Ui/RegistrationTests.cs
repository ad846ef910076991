using Game.Core;
using Xunit;

public sealed class RegistrationTests
{
    static readonly Dictionary<string, (int Count, Type Kind, IEnumerable<string> Names)> s_lists = new()
    {
        ["screens"] = (161, typeof(Release_BaseMediator), ScreenInfo.All.Select(s => s.Name)),
        ["models"] = (81, typeof(Release_BaseData), Registrations.Models),
        ["list items"] = (171, typeof(Release_BaseComponentView), Registrations.Items.Select(i => i.Name)),
    };

    /// <summary>Kept for their places in the list; the chat draws emojis into its own labels, and no window asks for the other.</summary>
    static readonly string[] s_unused = ["Release_ComponentChatEmojiSpriteView", "Release_ComponentThreeKindomsWarTipItem"];

    public static TheoryData<string> Lists => [.. s_lists.Keys];

    [Theory, MemberData(nameof(Lists))]
    public void All_that_is_registered_is_there_and_of_its_kind(string list)
    {
        var (count, kind, names) = s_lists[list];
        Assert.Equal(count, names.Distinct().Count());
        Assert.Equal(count, names.Count());
        Assert.All(names.Select(TypeNames.Find).OfType<Type>(), type => Assert.True(type.IsSubclassOf(kind), type.Name));
        Assert.Empty(names.Where(name => TypeNames.Find(name) == null).Except(s_unused));
    }
}
