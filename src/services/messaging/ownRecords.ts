import { readState } from "~/store/access";
import type { DashboardAssetRow } from "~/store/dashboard/dashboard";
import { dashBoardInfoSelector } from "~/store/dashboard/selectors";
import { nftIdsQuery } from "~/store/nft/selectors";
import { reactiveTransactionSelector } from "~/store/reactiveTransaction/selectors";
import { mainWallet } from "~/store/wallet/selectors";

type Named = { chainId?: unknown; id?: unknown; address?: unknown; hashes?: unknown };
type Params = { data?: unknown; currency?: unknown };

const recordOf = (value: unknown): Named => (typeof value === "object" && value !== null ? value : {});

/** The coin or token that a message means, as this wallet knows it. */
function findAsset(named: Named): DashboardAssetRow | undefined {
  const { id = "", address = "" } = named;
  return dashBoardInfoSelector(readState()).data.find(
    (row): row is DashboardAssetRow =>
      "chain" in row &&
      row.chainId === named.chainId &&
      (id ? row.id === id : row.address.toLowerCase() === String(address).toLowerCase()),
  );
}

function findTransfer(named: Named, { chainId, address }: DashboardAssetRow) {
  const transfers = reactiveTransactionSelector(
    readState(),
    mainWallet(readState())?.address ?? "",
    chainId,
    address || undefined,
  );
  const hash = named.id ?? (Array.isArray(named.hashes) ? named.hashes[0] : undefined);
  return transfers.find((transfer) => transfer.id === hash || transfer.hashes.includes(String(hash)));
}

/**
 * What a message's screen is opened with. Symbol, chain, amount and status are this wallet's own: anyone can write "5
 * USDT" beside the id of another coin. Undefined when the wallet knows no such record.
 */
export function ownParams(route: string, { data, currency }: Params): object | undefined {
  if (route === "NFTDetail") return nftIdsQuery(readState()).includes(String(data)) ? { data } : undefined;
  if (/^Transaction\w*Detail$/.test(route)) {
    const asset = findAsset(recordOf(currency));
    const transfer = asset && findTransfer(recordOf(data), asset);
    return transfer && { data: transfer, currency: asset };
  }
  const asset = findAsset(recordOf(data));
  return asset && { data: asset };
}
