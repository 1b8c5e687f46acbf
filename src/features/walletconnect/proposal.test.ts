import type { ProposalTypes } from "@walletconnect/types";
import { expect, test } from "vitest";
import type { WalletInfo } from "~/store/wallet/state";
import { readProposal } from "./proposal";

const wallet = { address: `0x${"ab".repeat(20)}` } as WalletInfo;
const proposal = (requiredNamespaces: object) =>
  ({ requiredNamespaces, optionalNamespaces: {} }) as unknown as ProposalTypes.Struct;

test("a dapp may insist on what the wallet does not know, but not on a chain that it lacks", () => {
  const wish = { methods: ["personal_sign", "eth_signTypedData_v3"], events: ["accountsChanged", "tea_ready"] };
  const accounts = [`eip155:56:${wallet.address}`];
  expect(readProposal(proposal({ eip155: { chains: ["eip155:56"], ...wish } }), wallet)).toMatchObject({
    eip155: { accounts, ...wish },
  });
  expect(readProposal(proposal({ "eip155:56": wish }), wallet)).toMatchObject({ eip155: { accounts, ...wish } });
  expect(readProposal(proposal({ eip155: { chains: ["eip155:56", "eip155:7"], ...wish } }), wallet)).toBeUndefined();
});
