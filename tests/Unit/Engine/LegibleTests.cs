using Engine;
using Xunit;

public sealed class LegibleTests
{
    [Theory]
    [InlineData(Ground.Paper, "D9CBAB")]
    [InlineData(Ground.Dark, "2A120C")]
    public void Marked_texts_stand_out_from_wood_and_from_paper(Ground ground, string behind)
    {
        Assert.True(Color.TryParse(behind, out var under));
        foreach (var mark in (string[])["00FF00", "FF0000", "2AF00F", "DD3030", "FDC500", "FFFFFF", "BEBEB7", "57574C", "CE22FF", "37A3F0", "000000"])
        {
            Assert.True(Color.TryParse(mark, out var color));
            var (a, b) = (Light(Legible.On(ground, color)), Light(under));
            Assert.True((MathF.Max(a, b) + 0.05f) / (MathF.Min(a, b) + 0.05f) >= 4.5f, $"{mark} on {behind}");
        }
    }

    static float Light(Color c) => 0.2126f * Linear(c.R) + 0.7152f * Linear(c.G) + 0.0722f * Linear(c.B);
    static float Linear(float channel) => channel <= 0.04045f ? channel / 12.92f : MathF.Pow((channel + 0.055f) / 1.055f, 2.4f);
}
