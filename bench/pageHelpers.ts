// Functions that the measurements call inside the page.

/** An element that proves that a screen shows its content. */
export interface Content {
  selector: string;
  text?: string;
  /** It counts also while a spinner shows. */
  mayBeBusy?: boolean;
}

interface ScreenProps {
  navigator: Record<'push' | 'pop', (route?: string, params?: object) => Promise<void>>;
  actions: Record<string, (...args: unknown[]) => unknown>;
  getState: () => { currentTeam: object };
}

declare global {
  /** Whether the content is there and no spinner is. */
  var isShown: (content: Content) => boolean;
  /** Resolves with the time when the content has been painted. */
  var whenPainted: (content: Content) => Promise<number>;
  /** A mounted screen's props, found in React's tree: the production build exposes them nowhere else. */
  var screenProps: () => ScreenProps;
  /** Gets what pushes a screen, in the app or on the baseline page. */
  var findPush: () => (route: string, params?: object) => unknown;
  var pushScreen: (route: string, params?: object) => unknown;
  var pushBaselineScreen: ((route: string) => void) | undefined;
}

export function installPageHelpers() {
  const nextFrame = () => new Promise(requestAnimationFrame);
  // Reads inline styles only: asking for positions would force a layout in every frame. A tab that was left lies beneath.
  const hidden = '[style*="display: none"], [style*="visibility: hidden"], [style*="z-index: -1"]';
  const findVisible = (selector: string) =>
    [...document.querySelectorAll(selector)].filter((element) => !element.closest(hidden));

  globalThis.isShown = ({ selector, text = '', mayBeBusy }) =>
    findVisible(selector).some((element) => element.textContent.includes(text)) &&
    (mayBeBusy || !findVisible('[role=progressbar]').length);

  globalThis.whenPainted = async (content) => {
    const deadline = performance.now() + 30_000;
    do {
      await nextFrame();
      if (performance.now() > deadline) throw new Error(`Never shown: ${JSON.stringify(content)}`);
    } while (!isShown(content));
    // A frame's callbacks run before it is painted. This task comes right after that, ahead of the page's own.
    await scheduler.postTask(() => {}, { priority: 'user-blocking' });
    return performance.now();
  };

  globalThis.screenProps = () => {
    interface Fiber {
      memoizedProps?: Partial<ScreenProps>;
      child?: Fiber;
      sibling?: Fiber;
    }
    const root = document.getElementById('root') as unknown as Record<string, { stateNode: { current: Fiber } }>;
    const key = Object.keys(root).find((name) => name.startsWith('__reactContainer'))!;
    const fibers = [root[key]!.stateNode.current];
    for (const { memoizedProps, child, sibling } of fibers) {
      if (memoizedProps?.navigator && memoizedProps.actions) return memoizedProps as ScreenProps;
      fibers.push(...[sibling, child].filter((fiber) => !!fiber));
    }
    throw new Error('No screen is mounted');
  };

  globalThis.findPush = () => {
    if (globalThis.pushBaselineScreen) return globalThis.pushBaselineScreen;
    const { actions, navigator } = screenProps();
    return (route, params) => {
      if (route === 'teamMembers') actions.fetchTeamMembersIfNeeded!(); // the list is loaded by whoever opens it
      return navigator.push(route, params);
    };
  };
  globalThis.pushScreen = (route, params) => findPush()(route, params);
}
