using Pack;
using Xunit;

public sealed class ContentTests
{
    [Fact]
    public void Every_picture_effect_and_sound_that_tables_layouts_and_code_ask_for_exists()
    {
        var (atlases, textures) = (PictureTable.Atlases(), PictureTable.Textures());
        Assert.Empty(PictureTable.Check([.. atlases, textures]));
        Assert.Empty(Lint.Missing(atlases, textures));
        Assert.NotEmpty(Lint.Questions());
    }
}
