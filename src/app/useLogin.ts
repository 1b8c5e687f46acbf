import { useEffect } from "react";
import { useSelector } from "react-redux";
import { buildConfig } from "~/platform/config";
import { configApiVYNScan } from "~/services/gatewayApi";
import { useVYNContext } from "~/services/vynContext";
import { readState, staticDispatch } from "~/store/access";
import { fetchTokenVYNScan } from "~/store/auth/actions";
import { mainWalletSelector } from "~/store/wallet/selectors";

const FIFTEEN_HOURS = 54_000_000;

/** Keeps the connected wallet logged in to the gateway of its network. */
export function useLogin() {
  const address = useSelector(mainWalletSelector)?.address;
  const { stateSetUpWallet } = useVYNContext();

  // Only once: a change of the network restarts the app, and until then this network's gateway is told of deleted wallets.
  useEffect(() => {
    const { API_VYN_CHAIN, API_VYN_CHAIN_TESTNET } = buildConfig;
    configApiVYNScan("", readState().config.network === "mainet" ? API_VYN_CHAIN : API_VYN_CHAIN_TESTNET);
  }, []);

  useEffect(() => {
    if (!address || !stateSetUpWallet) return;
    const logIn = () => staticDispatch(fetchTokenVYNScan());
    logIn();
    const timer = setInterval(logIn, FIFTEEN_HOURS);
    return () => clearInterval(timer);
  }, [address, stateSetUpWallet]);
}
