import type { ReactNode } from "react";

/** What lies over the screens, from the lowest to the highest. */
type Layer = { id: number; content: ReactNode; isForOwner: boolean };

let layers: readonly Layer[] = [];
let isLocked = false;
let unlockedAt = 0;
let drawn = layers;
let lastId = 0;
const listeners = new Set<() => void>();

function change(next: readonly Layer[]) {
  layers = next;
  drawn = isLocked ? layers.filter(({ isForOwner }) => !isForOwner) : layers;
  for (const listener of listeners) listener();
}

/** Those that are drawn now. */
export const readLayers = () => drawn;

/** While the lock is shown, what is for the owner alone waits behind it. */
export function lockLayers(isShown: boolean) {
  if (isLocked && !isShown) unlockedAt = Date.now();
  isLocked = isShown;
  change(layers);
}

/** Whoever has just typed the PIN has not opened what it uncovers. */
export const isJustUnlocked = () => Math.abs(Date.now() - unlockedAt) < 1000;

export function listenToLayers(changed: () => void) {
  listeners.add(changed);
  return () => {
    listeners.delete(changed);
  };
}

export const newLayerId = () => ++lastId;

/** Draws the content over everything, or draws it anew where it already lies. `isForOwner`: but never over the lock. */
export function putLayer(id: number, content: ReactNode, isForOwner = false) {
  const next = { id, content, isForOwner };
  const known = layers.some((layer) => layer.id === id);
  change(known ? layers.map((layer) => (layer.id === id ? next : layer)) : [...layers, next]);
}

export const dropLayer = (id: number) => change(layers.filter((layer) => layer.id !== id));
