import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { ChainId } from "~/core/chainIds";
import { getDomain } from "~/core/web";
import { buildConfig } from "~/platform/config";
import { EVENT_STATUS_PIVORA, pivoraEvent } from "~/services/hubs";
import { useVYNContext } from "~/services/vynContext";
import { staticDispatch } from "~/store/access";
import { fetchSettingAutobet, setChainAutobet } from "~/store/autobet/actions";
import { chainIdSelectAutoSelector, typeBotSelector } from "~/store/autobet/selectors";
import type { BotKind } from "~/store/autobet/state";
import { activeTabSeletor } from "~/store/browser/selectors";
import { gameClientOf } from "~/wallet/gameTickets";
import { openGame } from "./openGame";

interface PivoraContextValue {
  /** The games' contracts, once a wallet is connected to them. */
  pivoraContract?: object;
  pivoraVUZContract?: object;
  /** The page in front is the game's. */
  isDappAuto: boolean;
  /** The chosen game can be played. */
  checkContractReady: boolean;
}

export const PivoraContext = createContext<PivoraContextValue>({ isDappAuto: false, checkContractReady: false });

export const useIsGamePage = () => useContext(PivoraContext).isDappAuto;

const production = buildConfig.PIVORA_HOST.toLowerCase();
const hosts = [production, ...buildConfig.PIVORA_TEST_HOSTS.map((host) => host.toLowerCase())];

/** Knows whether the browser shows the prediction game, and has the bot's way to it prepared. */
export function PivoraContainer({ children }: { children: ReactNode }) {
  const kind = useSelector(typeBotSelector);
  const chainId = useSelector(chainIdSelectAutoSelector);
  const host = getDomain(useSelector(activeTabSeletor)?.url ?? "").toLowerCase();
  const { stateSetUpWallet } = useVYNContext();
  const [ready, setReady] = useState<Record<BotKind, boolean>>({ Pivora: false, "Pivora-VUZ": false });
  const isDappAuto = hosts.includes(host) && host !== "";
  const checkContractReady = ready[kind];

  useEffect(() => {
    const changed = ({ singerReady, type }: { singerReady: boolean; type: BotKind }) =>
      setReady((known) => ({ ...known, [type]: singerReady }));
    pivoraEvent.on(EVENT_STATUS_PIVORA, changed);
    return () => void pivoraEvent.off(EVENT_STATUS_PIVORA, changed);
  }, []);

  useEffect(() => {
    if (isDappAuto) staticDispatch(setChainAutobet(host === production ? ChainId.BSCMAINNET : ChainId.BSCTESTNET));
  }, [isDappAuto, host]);

  useEffect(() => {
    if (isDappAuto && stateSetUpWallet) openGame();
  }, [isDappAuto, stateSetUpWallet]);

  useEffect(() => {
    if (checkContractReady) staticDispatch(fetchSettingAutobet());
  }, [checkContractReady, kind, chainId]);

  const context = useMemo(() => {
    const contractOf = (game: BotKind) => (ready[game] ? gameClientOf(game)?.getPivoraContract(chainId) : undefined);
    const contracts = { pivoraContract: contractOf("Pivora"), pivoraVUZContract: contractOf("Pivora-VUZ") };
    return { ...contracts, isDappAuto, checkContractReady };
  }, [ready, chainId, isDappAuto, checkContractReady]);

  return <PivoraContext.Provider value={context}>{children}</PivoraContext.Provider>;
}
