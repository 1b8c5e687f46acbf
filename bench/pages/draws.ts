// Sees every drawing of a component the way the toolkit's own inspector does.

interface Fiber {
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  elementType: unknown;
}

const DREW = 1;
const draws = new Map<unknown, number>();

/** What a commit did not touch hangs below the same child as before, with the marks of an older commit. */
function visit(fiber: Fiber) {
  if (fiber.flags & DREW) draws.set(fiber.elementType, drawsOf(fiber.elementType) + 1);
  if (fiber.child === fiber.alternate?.child) return;
  for (let child = fiber.child; child; child = child.sibling) visit(child);
}

/** How often a component has been drawn so far, all its places together. */
export const drawsOf = (component: unknown) => draws.get(component) ?? 0;

/** To be called before anything draws: the toolkit looks for its inspector only once. */
export const watchDraws = () =>
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_id: number, root: { current: Fiber }) => visit(root.current),
      onCommitFiberUnmount: () => {},
      onPostCommitFiberRoot: () => {},
    },
  });
