import { walletConnectWorkflow } from "~/features/walletconnect/workflow";
import { authWorkflow } from "~/store/auth/workflow";
import { autobetSaga } from "~/store/autobet/workflow";
import { browserWorkflow } from "~/store/browser/workflow";
import { balanceWorkflow } from "~/store/chain/balanceWorkflow";
import { priceWorkflow } from "~/store/contract/priceWorkflow";
import { configV2Sagas } from "~/store/discovery/workflow";
import { watchAssestSaga } from "~/store/dormant/balanceV2/workflow";
import { evmCrosschainSagas } from "~/store/dormant/evmCrosschain/workflow";
import { explorerWorkflow } from "~/store/dormant/transaction/workflow";
import { nftSagas } from "~/store/nft/workflow";
import { historyWorkflow } from "~/store/reactiveTransaction/historyWorkflow";
import { referralSagas } from "~/store/referral/workflow";
import { revokeSagas } from "~/store/revoke/workflow";
import { venderWorkflow } from "~/store/vender/workflow";
import { walletWorkflow } from "~/store/wallet/workflow";

/** The workflows that serve a wallet. Their code arrives after the first screen. */
export const workflows = [
  authWorkflow,
  walletWorkflow,
  browserWorkflow,
  balanceWorkflow,
  priceWorkflow,
  historyWorkflow,
  explorerWorkflow,
  configV2Sagas,
  venderWorkflow,
  nftSagas,
  walletConnectWorkflow,
  watchAssestSaga,
  evmCrosschainSagas,
  revokeSagas,
  referralSagas,
  autobetSaga,
];
