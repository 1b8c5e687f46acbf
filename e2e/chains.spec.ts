import { test } from "./fixtures";

test("coins and tokens of other chains show once their chains are switched on, and stay while those are down", async ({
  app,
  chain,
}) => {
  await app.createsWallet();
  await app.switchesOn("Cardano", "Tron");
  const holdings = ["100 ADA", "1,000 TRX", "1,000 USDD"];
  await app.sees(...holdings);

  await chain.weather({ troubles: ["rpc/-1", "rpc/-3"].map((path) => ({ path, how: "down" })) });
  await app.reload();
  await app.typesPin();
  await app.sees(...holdings);
});
