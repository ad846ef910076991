using Game.Core;
using Xunit;

public sealed class RegistrationTests
{
    static readonly Dictionary<string, (Type Kind, IEnumerable<string> Names)> s_lists = new()
    {
        ["screens.txt"] = (typeof(Release_BaseMediator), ScreenInfo.All.Select(static s => s.Name)),
        ["models.txt"] = (typeof(Release_BaseData), Registrations.Models),
        ["items.txt"] = (typeof(Release_BaseComponentView), Registrations.Items.Select(static i => i.Name)),
        ["ACSVFilter"] = (typeof(Release_BaseConfigVo), ACSVFilter.Ins.dicName_Type.Values.Select(static row => row.Name)),
    };

    /// <summary>Classes that do without a list: whoever shows or fills them makes them himself, or nobody does yet.</summary>
    static readonly string[] s_unlisted =
    [
        "NpcDialogMediator", "BComponentMaskView", "Release_MapEntityView",
        "Release_BuildEventRandomConfigVo", "Release_SysLimitConfigVo", "Release_VersionConfigVo",
    ];

    /// <summary>Kept for their places in the list; the chat draws emojis into its own labels, and no window asks for the other.</summary>
    static readonly string[] s_unused = ["Release_ComponentChatEmojiSpriteView", "Release_ComponentThreeKindomsWarTipItem"];

    public static TheoryData<string> Lists => [.. s_lists.Keys];

    /// <summary>What no list names, nothing ever asks for.</summary>
    [Theory, MemberData(nameof(Lists))]
    public void Lists_and_classes_know_each_other(string list)
    {
        var (kind, names) = s_lists[list];
        var classes = typeof(TypeNames).Assembly.GetTypes().Where(type => type.IsSubclassOf(kind) && !type.IsAbstract).Select(static type => type.Name).ToList();
        Assert.Empty(classes.Except(names).Except(s_unlisted));
        Assert.Empty(names.Except(classes).Except(s_unused));
        Assert.Equal(names.Distinct(), names);
    }
}
