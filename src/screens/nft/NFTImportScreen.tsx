import { useMemo, useState } from "react";
import { useSelector } from "react-redux";
import { showVYNAlert } from "~/components/alert";
import { Button } from "~/components/Button";
import { Page } from "~/components/Page";
import { TextField } from "~/components/TextField";
import { useCloseScreen } from "~/components/useCloseScreen";
import { useOnePress } from "~/components/useOnePress";
import { checkIsTokenAddressByChain } from "~/core/addresses";
import { NonEVMChainId } from "~/core/chainIds";
import { constructNFTId } from "~/core/ids";
import { ChainField } from "~/features/tokens/ChainField";
import { useTranslation } from "~/i18n";
import type { TextIn } from "~/i18n/keys";
import { isFreeOfSecrets } from "~/services/isFreeOfSecrets";
import { readState, staticDispatch } from "~/store/access";
import { networkInAppSelector } from "~/store/config/selectors";
import { addNFT } from "~/store/nft/actions";
import { nftIdsSelector } from "~/store/nft/selectors";
import { lookUpNFT } from "~/store/nft/workflow";
import { importChains } from "./importChains";

/** One token, one text: "007" is the seventh, like "7", and explorers write large ones in hexadecimal. */
const plainTokenId = (typed: string) => (/^(\d+|0x[\da-f]+)$/i.test(typed) ? BigInt(typed).toString() : typed);

/** Brings in an NFT that no list knows. */
export default function NFTImportScreen() {
  const { t } = useTranslation();
  const text = (key: TextIn<"nftImportScreen">) => t(`nftImportScreen.${key}`);
  const close = useCloseScreen();
  const network = useSelector(networkInAppSelector);
  const chains = useMemo(() => importChains(network), [network]);
  const [chain, setChain] = useState(chains[0]);
  const [typedAddress, setAddress] = useState("");
  const [typedId, setTokenId] = useState("");

  const chainId = chain?.chainId ?? 0;
  const isSolana = chainId === NonEVMChainId.SOL;
  const address = typedAddress.trim();
  const tokenId = isSolana ? "" : plainTokenId(typedId.trim());
  const isWrong = address !== "" && !checkIsTokenAddressByChain(chainId, address);
  const isReady = address !== "" && !isWrong && (isSolana || tokenId !== "");

  const fail = (key: TextIn<"nftImportScreen">) => showVYNAlert("error", "", text(key), text("ok"));

  const bringIn = async () => {
    if (!(await isFreeOfSecrets(typedId))) return;
    const shown = nftIdsSelector(readState(), { excludeHidden: true });
    const id = constructNFTId(chainId, address, tokenId);
    if (shown.includes(id)) return fail("alreadyImportedNFT");
    const found = await lookUpNFT(id);
    if (!found) return;
    if (!found.nft) return fail(found.error === "not_owner" ? "notOwnerNFT" : "notFoundNFT");
    staticDispatch(addNFT(found.nft));
    showVYNAlert("success", text("importSuccessTitle"), text("importSuccessDescription"), text("ok"), () => close());
  };
  const { press, isBusy } = useOnePress(async () => {
    await bringIn();
    return false;
  });

  return (
    <Page
      title={text("title")}
      waiting={isBusy}
      footer={
        <Button primary block disabled={!isReady} onClick={press}>
          {text("importNFT")}
        </Button>
      }
    >
      <ChainField chains={chains} chain={chain} onChange={setChain} />
      <TextField
        noFlex
        title={text(isSolana ? "mintAddress" : "contractAddress")}
        placeholder={text(isSolana ? "mintAddress" : "contractAddress")}
        value={typedAddress}
        onChangeText={setAddress}
        autoCapitalize="none"
        autoCorrect={false}
        error={isWrong}
        errorMessage={text("invalidContractAddress")}
      />
      {!isSolana && (
        <TextField
          noFlex
          title={text("tokenId")}
          placeholder={text("tokenId")}
          value={typedId}
          onChangeText={setTokenId}
          keyboardType="numeric"
        />
      )}
    </Page>
  );
}
