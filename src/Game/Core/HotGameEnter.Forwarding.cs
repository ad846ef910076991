using TLVCodec;

namespace HotFix_Project;

/// <summary>Ways into the logic that the shell offers and nobody takes at present.</summary>
public static partial class HotGameEnter
{
    public static void DisconnectOpenSysPopUpMediatorOne(Action? action) =>
        OpenSysPopUpMediatorOne(Release_Language.connectLoginError, action, Release_Language.retry);

    public static void OpenConnectMediator(bool isTxt) => MediatorMgr.g_Ins.OpenConnectMediator(isTxt ? Release_Language.connectGame_ConnectMediator : "");
    public static void CloseConnectMediator() => MediatorMgr.g_Ins.CloseConnectMediator();

    public static Release_BaseMessageVo? Decode(int protocol, BReader reader)
    {
        Log.Info("==============hot ==========decode");
        return ReceiveMgr.g_Ins.Decode(protocol, reader);
    }

    public static Release_BaseMessageVo? DecodeByReader(int protocol, BReader reader)
    {
        Log.Error("======hot   DecodeByReader   ");
        return ReceiveMgr.g_Ins.Decode(protocol, reader);
    }

    public static Release_BaseMessageVo? DecodeByType(BReader reader, Type type) =>
        ReceiveMgr.g_Ins.Decode(ReceiveMgr.g_Ins.GetProtocolByMessageVo(type), reader);

    public static void Encode(Release_BaseSendVo request, BWriter writer, string typeName)
    {
        Log.Error("==============hot game encdode");
        ReceiveMgr.g_Ins.Encode(request, ReceiveMgr.g_Ins.GetSendVoProtocol(typeName), writer);
    }

    public static ABaseCodec? GetCodec(Type type)
    {
        Log.Error("!!!!!!!!! GetCodec pType " + type);
        return ReceiveMgr.g_Ins.GetCodec(type);
    }

    public static int GetProtocolByMessageVo(Type type)
    {
        Log.Error("hot GetProtocolByMessageVo" + type);
        return ReceiveMgr.g_Ins.GetProtocolByMessageVo(type);
    }

    public static Type? GetMessageVoByProtocol(int protocol)
    {
        Log.Error("hot GetMessageVoByProtocol" + protocol);
        return ReceiveMgr.g_Ins.GetMessageVoByProtocol(protocol);
    }
}
