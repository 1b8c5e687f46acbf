import { expect, test, vi } from "vitest";
import { mount } from "~/platform/testing/mount";
import { askEverybody, useCollection } from "./useCollection";

const isCollection = vi.hoisted(() => vi.fn<() => Promise<boolean>>());
vi.mock("~/chains/evm/loadTools", () => ({ loadTools: async () => ({ isCollection }) }));
vi.mock("~/chains/evm/nodes/chooseNode", () => ({ otherClients: async () => [{}] }));
vi.mock("~/wallet/controller", () => ({ VYNController: { getWalletController: () => undefined } }));

test("a collection that nobody knew during an outage is known after it", async () => {
  isCollection.mockRejectedValueOnce(new Error("No node answers")).mockResolvedValue(true);
  await askEverybody(1, "0xcastles");
  let is: boolean | undefined;
  const Sheet = () => {
    is = useCollection(1, "0xcastles");
    return null;
  };
  const close = mount(<Sheet />);
  await vi.waitFor(() => expect(is).toBe(true));
  close();
});
