interface Fiber {
  flags: number;
  child?: Fiber;
  sibling?: Fiber;
  alternate?: Fiber;
}

declare global {
  /** How many components React has rendered since the page began to load. */
  var renderCount: number;
}

/** An init script for a page. React reports each commit to this hook, which its developer tools use. */
export function countRenders() {
  const HAS_RENDERED = 1;
  globalThis.renderCount = 0;
  function visit(first?: Fiber) {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      if (fiber.flags & HAS_RENDERED) globalThis.renderCount++;
      if (fiber.child !== fiber.alternate?.child) visit(fiber.child); // otherwise nothing below it has rendered
    }
  }
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: (_: number, { current }: { current: Fiber }) => visit(current),
      onCommitFiberUnmount() {},
      onPostCommitFiberRoot() {},
    },
  });
}
