using Engine;
using Gallery;
using Xunit;

/// <summary>Plays every page of the gallery on a clock moved by hand.</summary>
public sealed class GalleryTests
{
    public static TheoryData<string> Pages => [.. Page.All().Select(p => p.Name)];

    [Theory, MemberData(nameof(Pages))]
    public void A_page_works(string name) => Visit(hall =>
    {
        var page = Page.All().First(p => p.Name == name);
        hall.Open(page);
        hall.Hand.Wait(0.5f);
        page.Play(hall.Hand);
        Assert.Empty(hall.Hand.Faults);
    });

    [Fact]
    public void All_pages_can_be_turned_back_and_forth() => Visit(static hall =>
    {
        var pages = Page.All().ToArray();
        foreach (var page in (Page[])[.. pages, .. Page.All().Reverse()])
        {
            hall.Open(page);
            hall.Hand.Wait(0.1f);
        }
    });

    static void Visit(Action<Hall> look)
    {
        Environment.CurrentDirectory = Checkout.Root;
        var errors = new List<string>();
        Action<string, bool> listen = (text, error) => { if (error) errors.Add(text); };
        Log.Written += listen;
        try
        {
            using var hall = new Hall(menu: true);
            look(hall);
            Assert.Empty(errors);
        }
        finally { Log.Written -= listen; }
    }
}
