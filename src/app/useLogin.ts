import { useEffect } from "react";
import { useSelector } from "react-redux";
import { buildConfig } from "~/platform/config";
import { configApiVYNScan } from "~/services/gatewayApi";
import { useVYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { fetchTokenVYNScan } from "~/store/auth/actions";
import { networkInAppSelector } from "~/store/config/selectors";
import { mainWalletSelector } from "~/store/wallet/selectors";

const FIFTEEN_HOURS = 54_000_000;

/** Keeps the connected wallet logged in to the gateway of its network. */
export function useLogin() {
  const network = useSelector(networkInAppSelector);
  const address = useSelector(mainWalletSelector)?.address;
  const { stateSetUpWallet } = useVYNContext();

  useEffect(() => {
    const { API_VYN_CHAIN, API_VYN_CHAIN_TESTNET } = buildConfig;
    configApiVYNScan("", network === "mainet" ? API_VYN_CHAIN : API_VYN_CHAIN_TESTNET);
  }, [network]);

  useEffect(() => {
    if (!address || !stateSetUpWallet) return;
    const logIn = () => staticDispatch(fetchTokenVYNScan());
    logIn();
    const timer = setInterval(logIn, FIFTEEN_HOURS);
    return () => clearInterval(timer);
  }, [address, stateSetUpWallet]);
}
