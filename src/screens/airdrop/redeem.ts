import { ChainId } from "~/core/chainIds";
import { translate } from "~/i18n";
import { buildConfig } from "~/platform/config";
import { OS } from "~/platform/device/os";
import { MIXPANEL_EVENTS, staticMixpanelTrackEvent } from "~/services/analytics";
import { authApi } from "~/services/gatewayApi";
import { staticDispatch } from "~/store/access";
import { requestAirdropSuccess } from "~/store/auth/actions";
import type { WalletInfo } from "~/store/wallet/state";
import { VYNController } from "~/wallet/controller";

interface Airdrop {
  amount?: string | number | null;
  /** Its contract on BNB Smart Chain. */
  token?: string;
  /** Some BNB besides. */
  native_amount?: string | number | null;
}

const symbols = new Map(
  [
    [buildConfig.VYN_TOKEN_BSC, "VYN"],
    [buildConfig.VYN_TOKEN_BSC_TESTNET, "VYN"],
    ["0x55d398326f99059ff775485246999027b3197955", "USDT"],
    ["0xe9e7cea3dedca5984780bafc599bd69add087d56", "BUSD"],
  ].map(([address = "", symbol = ""]) => [address.toLowerCase(), symbol]),
);

async function symbolOf(token = "") {
  const known = symbols.get(token.toLowerCase());
  if (known || !token) return known ?? "";
  const chain = { chainId: ChainId.BSCMAINNET, coin_type: "" };
  const said = await VYNController.getContractController()
    ?.getInfoContractAddress(token, chain)
    .catch(() => undefined);
  return said?.symbol ?? "";
}

/** `text`: what to tell of a redeemed code. Missing where the backend names no amount. */
type Success = { text?: string };

/**
 * Has a code paid out to a wallet. "refused": the backend does not take the code. "failed": it took it and then gave nothing.
 */
export async function redeem(code: string, wallet: WalletInfo): Promise<"refused" | "failed" | Success> {
  const claim = { code, imei: OS.uniqueId };
  if (!(await authApi.checkActiveCode(claim)).ok) return "refused";
  const { ok, data } = await authApi.requestAirdrop({
    ...claim,
    bep20_address: wallet.address,
    vyc20_address: wallet.addressVYN,
  });
  const airdrop = data?.airdrop_detail as Airdrop | undefined;
  if (!ok || !airdrop) return "failed";
  staticMixpanelTrackEvent(MIXPANEL_EVENTS.AirdropRequested, claim);
  staticDispatch(requestAirdropSuccess(true));

  const { amount, token, native_amount: coins } = airdrop;
  if (!amount) return {};
  const symbol = await symbolOf(token);
  if (!coins) return { text: translate("activeCodeScreen.airdropSuccessDescription1", { amount, symbol }) };
  const values = { amount1: amount, symbol, amount2: coins, nativeSymbol: "BNB" };
  return { text: translate("activeCodeScreen.airdropSuccessDescription2", values) };
}
