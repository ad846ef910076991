using System.Text;
using System.Text.Json.Nodes;
using Xunit;

public sealed class ModelTests : IDisposable
{
    abstract class Sample(List<string> did) : Release_BaseData
    {
        public string Kept = "";

        public override void Reset() => did.Add($"reset {GetType().Name}");
        public override void Init() => did.Add($"init {GetType().Name}");
        public override void Update(JsonNode jsonData) => did.Add($"{GetType().Name} {jsonData}");
        public override JsonNode? SerializeDocument() => Kept == "" ? null : new JsonObject { ["kept"] = Kept };
        public override void UnSerializeDocument(JsonNode? jsonData) => Kept = (string?)jsonData?["kept"] ?? "";
    }

    sealed class Zhao(List<string> did) : Sample(did);
    sealed class Qian(List<string> did) : Sample(did);

    readonly List<string> _did = [];
    readonly Zhao _zhao;
    readonly Qian _qian;

    public ModelTests()
    {
        DataMgr.g_Ins.Clear();
        DataMgr.g_Ins.AddBaseData(_zhao = new(_did));
        DataMgr.g_Ins.AddBaseData(_qian = new(_did));
    }

    public void Dispose() => DataMgr.g_Ins.Clear();

    [Fact]
    public void All_models_are_empty_before_the_first_is_prepared()
    {
        DataMgr.g_Ins.Init();
        Assert.Equal(["reset Zhao", "reset Qian", "init Zhao", "init Qian"], _did);
    }

    [Fact]
    public void Changes_reach_the_models_that_they_name()
    {
        DataMgr.g_Ins.TakeChanges(new() { ["update"] = new JsonObject { ["Qian"] = "粮草", ["Sun"] = "战马" } });
        Assert.Equal(["Qian 粮草"], _did);
    }

    [Fact]
    public void The_document_brings_back_what_each_model_kept()
    {
        _zhao.Kept = "长坂";
        var document = Encoding.UTF8.GetString(DataMgr.g_Ins.SerializeDocument());
        (_zhao.Kept, _qian.Kept) = ("", "?");
        DataMgr.g_Ins.UnSerializeDocument(document);
        Assert.Equal(("长坂", ""), (_zhao.Kept, _qian.Kept));
    }
}
