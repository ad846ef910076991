using Engine;
using Gallery;
using Xunit;

/// <summary>Plays every page of the gallery on a clock moved by hand.</summary>
public sealed class GalleryTests
{
    public static TheoryData<string> Pages => [.. Page.All().Select(p => p.Name)];

    [Theory, MemberData(nameof(Pages))]
    public void A_page_works(string name)
    {
        Environment.CurrentDirectory = Checkout.Root;
        var errors = new List<string>();
        Action<string, bool> listen = (text, error) => { if (error) errors.Add(text); };
        Log.Written += listen;
        try
        {
            using var hall = new Hall();
            var page = Page.All().First(p => p.Name == name);
            hall.Open(page);
            hall.Hand.Wait(0.5f);
            page.Play(hall.Hand);
            Assert.Empty(hall.Hand.Faults);
            Assert.Empty(errors);
        }
        finally { Log.Written -= listen; }
    }
}
