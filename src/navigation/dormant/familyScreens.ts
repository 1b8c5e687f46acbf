// The agreed names of the families' screens, for code that draws one without its route.

import { screens } from "../screens";

export const {
  TokenDetailVYN: TokenDetailVYNChainScreen,
  TokenDetailSolana: TokenDetailSolanaChainScreen,
  TokenDetailCardano: TokenDetailCardanoChainScreen,
  TokenDetailTron: TokenDetailTronChainScreen,
  TokenDetailPolkadot: TokenDetailPolkadotChainScreen,
  TransactionVYNDetail: TransactionVYNChainDetailScreen,
  TransactionSolanaDetail: TransactionSolanaChainDetailScreen,
  TransactionCardanoDetail: TransactionCardanoChainDetailScreen,
  TransactionTronDetail: TransactionTronChainDetailScreen,
  TransactionPolkadotDetail: TransactionPolkadotChainDetailScreen,
  SendVYNChain: SendTokenVYNChainScreen,
  SendSolanaChain: SendTokenSolanaChainScreen,
  SendCardanoChain: SendTokenCardanoChainScreen,
  SendTronChain: SendTokenTronChainScreen,
  SendPolkadotChain: SendTokenPolkadotChainScreen,
  ReceiveVYNChain: ReceiveTokenVYNChainScreen,
} = screens;
