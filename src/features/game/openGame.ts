import type { IAppWallet } from "~/chains/evm/wallet";
import { ChainId } from "~/core/chainIds";
import { held } from "~/wallet/controller";

let opening: Promise<() => Promise<void>> | undefined;

async function setUp(service: IAppWallet) {
  const [{ PivoraContract }, { PivoraVUZContract }] = await Promise.all([
    import("~/chains/evm/game/coinGame"),
    import("~/chains/evm/game/tokenGame"),
  ]);
  const pivora = new PivoraContract();
  const pivoraVUZ = new PivoraVUZContract();
  pivora.setIAppWallet(service);
  pivoraVUZ.setIAppWallet(service);
  await pivora.initProviders();
  pivoraVUZ.setUpProvider(pivora.providersPivora);
  Object.assign(held, { pivora, pivoraVUZ });

  const findSigner = () => service.walletWithProvider[ChainId.BSCMAINNET];
  const connect = async () => {
    for (const game of [pivora, pivoraVUZ]) if (!findSigner() || !(await game.initContract())) game.tellReady(false);
  };
  // Another wallet, and the same one after a lock, bring signers of their own.
  let known = findSigner();
  service.subscribe(() => {
    if (findSigner() === known) return;
    known = findSigner();
    connect();
  });
  return connect;
}

/**
 * Sets the prediction games' clients up when a game is first in front, and from then on for each wallet that is connected.
 * Each call makes them tell on `pivoraEvent` whether they are ready.
 */
export async function openGame(): Promise<void> {
  const service = held.walletApp;
  if (!service) return;
  opening ??= setUp(service);
  try {
    await (await opening)();
  } catch {
    // The code did not arrive. The next visit asks again.
    opening = undefined;
  }
}
