/** UniswapX's contracts on the wallet's chains. They draw tokens by a signed order, and only when what it names is paid. */
const ORDER_CONTRACTS = new Set(
  [
    "0x6000da47483062A0D734Ba3dc7576Ce6A0B645C4",
    "0x00000011F84B9aa48e5f8aA8B9897600006289Be",
    "0x1bd1aAdc9E230626C44a139d7E70d842749351eb",
    "0x000000001Ec5656dcdB24D90DFa42742738De729",
    "0x0000000015757c461808EA25Eb309638B62681cf",
    "0xB274d5F4b833b61B340b654d600A864fB604a87c",
    "0x000000008a8330B5d1F43A62Bf4C673A49f27ba0",
    "0x000000000923439A92daE8930613568824108631",
    "0x00000000a55e50C71b70Db3C8B58749cd1E18eB2",
    "0x00000000bAB6E234db8AD638B6A6395b7c499Bc4",
    "0x00000000862cCF095823fc7576Fa6C7e6b7385ef",
  ].map((address) => address.toLowerCase()),
);

export const isOrderContract = (address: string) => ORDER_CONTRACTS.has(address.toLowerCase());
