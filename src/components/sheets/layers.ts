import type { ReactNode } from "react";

/** What lies over the screens, from the lowest to the highest. */
type Layer = { id: number; content: ReactNode };

let layers: readonly Layer[] = [];
let lastId = 0;
const listeners = new Set<() => void>();

function change(next: readonly Layer[]) {
  layers = next;
  for (const listener of listeners) listener();
}

export const readLayers = () => layers;

export function listenToLayers(changed: () => void) {
  listeners.add(changed);
  return () => {
    listeners.delete(changed);
  };
}

export const newLayerId = () => ++lastId;

/** Draws the content over everything, or draws it anew where it already lies. */
export function putLayer(id: number, content: ReactNode) {
  const known = layers.some((layer) => layer.id === id);
  change(known ? layers.map((layer) => (layer.id === id ? { id, content } : layer)) : [...layers, { id, content }]);
}

export const dropLayer = (id: number) => change(layers.filter((layer) => layer.id !== id));
