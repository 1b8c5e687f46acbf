import type { ReactNode } from "react";
import { createRoot } from "react-dom/client";
import { vi } from "vitest";

/** For what draws nothing where it stands: mounts it on as little of a page as that takes. Gives the way to end it. */
export function mount(element: ReactNode) {
  const listens = { addEventListener() {}, removeEventListener() {} };
  const page = { nodeType: 9, defaultView: { HTMLIFrameElement: Object }, activeElement: null, ...listens };
  vi.stubGlobal("window", {});
  const root = createRoot({ nodeType: 1, tagName: "DIV", ownerDocument: page, ...listens } as never);
  root.render(element);
  return () => root.unmount();
}
