import type { general as english } from "../en/general";
import type { Translation } from "../keys";

export const general: Translation<typeof english> = {
  "Get Start With VYN Wallet": "开始使用 Tazmi Wallet",
  searchInputPlaceholder: "输入搜索内容",
  headerBack: "返回",
  headerMarket: "市场数据",
  fieldClear: "清除",
  balancesShown: "显示余额",
  notLoaded: "无法加载此内容。",
  "Vừa xong": "刚刚",
  "%s phút trước": "{{s1}} 分钟前",
  "%s giờ trước": "{{s1}} 小时前",
  authen: {
    promptMessage: "身份验证",
  },
  feeQuestion: {
    title: "网络费用已上涨",
    titleAtFirst: "网络费用已确定",
    notSent: "这笔交易尚未发送。你要按此费用继续吗？",
    shown: "之前显示",
    now: "现在",
    cancel: "取消",
    confirm: "确认",
  },
  globalToast: {
    secretStays: "这看起来是助记词或私钥，因此没有发送。切勿将其交给任何人",
    newWalletConnectConnection: "正在连接 WalletConnect...",
    walletConnectChainNotSupported: "Tazmi Wallet 暂不支持该网络",
    walletConnectNotActiveAccount: "当前账户不匹配",
    walletConnectNoAnswer: "DApp 没有响应。请在其中获取新的二维码，检查本设备的日期和时间，然后重试",
    walletConnectSwitchingChain: "正在切换到 {{chainName}}",
    sendTransactionProcessingTitle: "交易处理中",
    sendTransactionProcessingDescription: "请稍候片刻",
  },
  bottomBar: {
    labelWallet: "钱包",
    labelBrowser: "浏览器",
    labelReward: "奖励",
    labelSetting: "设置",
  },
  offlineScreen: {
    title: "当前处于离线状态",
    descrption: "无法连接到区块链网络",
    tryAgainButtonLabel: "重试",
  },
  scanQRScreen: {
    title: "扫描 WalletConnect 二维码",
  },
  privacyScreen: { noWebsite: "此版本未设置网站，因此没有可显示的条款。" },
  missingKey: {
    title: "功能未就绪",
    description: "此构建缺少 {{setting}}。请在构建配置中添加后再使用该功能。",
  },
};
