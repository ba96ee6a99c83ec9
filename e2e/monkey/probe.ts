// The monkey's eyes. `installProbe` runs in the page, so it can use nothing from outside itself.

/** Something that a finger could reach now. */
export interface Target {
  readonly name: string;
  readonly isField: boolean;
  /** The same for all that look alike, as the rows of a list do, and how many those are. */
  readonly looks: string;
  readonly alike: number;
  readonly x: number;
  readonly y: number;
}

export interface Sight {
  /** Empty until the app has drawn its scenes, and after it has broken down. */
  readonly scene: string;
  readonly heading: string;
  /** What lies over the scene and takes all touches. */
  readonly dialog: string;
  readonly targets: readonly Target[];
  readonly isBlank: boolean;
  readonly canScroll: boolean;
  readonly isSignedIn: boolean;
  readonly hasPasscode: boolean;
  /**
   * The texts on show that belong neither to the scene in front nor to an alert, nor to the phone's own picker of contacts.
   * A sign-out covers the lock too.
   */
  readonly besideScene: readonly string[];
  /** Something shows that it is at work, and not how far it has come. Beneath a question it may wait for the answer. */
  readonly isLoading: boolean;
  /** Texts that show how the app is made. */
  readonly slips: readonly string[];
  /** What workers have thrown since the last look. */
  readonly thrown: readonly string[];
}

export interface Probe {
  /** Settles when every call is answered and the page is drawn. */
  calm(): Promise<void>;
  look(): Sight;
}

declare global {
  var probe: Probe;
}

interface Fiber {
  readonly child?: Fiber;
  readonly sibling?: Fiber;
  readonly stateNode?: unknown;
  readonly memoizedProps?: { readonly store?: Store; readonly route?: Route };
}

interface Route {
  readonly routeName: string;
  readonly routes?: readonly Route[];
  readonly index?: number;
  readonly isDrawerOpen?: boolean;
}

interface Store {
  getState(): { session: { sessionId?: string; isEnding?: boolean }; settings: { passcode: { set?: boolean } } };
  runSaga(workflow: () => Generator): unknown;
}

/** To be installed ahead of the test's clock, whose timers stand still between two steps. */
export function installProbe({ caught }: { caught: string }) {
  const { fetch, open, requestAnimationFrame, setTimeout } = window;
  const PRESSABLE = 'button, a[href], input, textarea, [tabindex="0"], [role="button"], [role="tab"], [role="switch"]';
  /** A call that takes more frames than these is one that the box holds on purpose. */
  const MOST_FRAMES = 120;
  const SLIP = /\b(undefined|NaN|Invalid date)\b|\[object |\{\{/i;
  const calls = new Set<unknown>();
  const thrown: string[] = [];
  let heard: Store | undefined;

  window.fetch = (...request) => {
    const call = fetch(...request).finally(() => setTimeout(() => calls.delete(call), 5));
    calls.add(call);
    return call;
  };

  // The browser hangs when the app turns to a page that it has opened before and that the monkey has yet to close.
  window.open = (address, _name, features) => open(address, '_blank', features);

  /** The app shows neither its store nor its routes to a page, so they are taken from what React has drawn. */
  function find(fits: (fiber: Fiber) => unknown, first?: Fiber): Fiber | undefined {
    for (let fiber = first; fiber; fiber = fiber.sibling) {
      const found = fits(fiber) ? fiber : find(fits, fiber.child);
      if (found) return found;
    }
    return undefined;
  }

  function drawn(): Fiber | undefined {
    const entries = Object.entries(document.getElementById('root') ?? {});
    return entries.find(([key]) => key.startsWith('__reactContainer'))?.[1]?.stateNode.current;
  }

  /** A watcher catches what its worker throws, so the page would never hear of it. */
  function hearWorkers(store: Store) {
    if (heard === store) return;
    heard = store;
    store.runSaga(function* (): Generator {
      while (true) {
        const { payload } = yield { '@@redux-saga/IO': true, type: 'TAKE', payload: { pattern: caught } };
        // Refusals of the box and of the phone are reported in the same way. These are slips of the code.
        const isSlip = [TypeError, RangeError, ReferenceError, SyntaxError].some((kind) => payload instanceof kind);
        if (isSlip && !/Failed to fetch/.test(payload.message)) thrown.push(payload.stack);
      }
    });
  }

  const isShown = (element: Element) =>
    !element.closest('[inert]') && element.checkVisibility({ visibilityProperty: true });

  const nameOf = (element: Element) =>
    (
      element.getAttribute('aria-label') ||
      element.textContent ||
      element.getAttribute('data-testid') ||
      element.tagName
    )
      .trim()
      .slice(0, 40);

  function targetsIn(area: ParentNode): Target[] {
    const reached = [...area.querySelectorAll(PRESSABLE)].flatMap((element) => {
      const { left, top, width, height } = element.getBoundingClientRect();
      const [x, y] = [left + width / 2, top + height / 2];
      if (y < 0 || y > innerHeight || !isShown(element) || element.matches('[aria-disabled="true"]')) return [];
      // A list takes the keyboard too, but is no button.
      if (height > innerHeight / 2 && element.querySelector(PRESSABLE)) return [];
      if (!element.contains(document.elementFromPoint(x, y))) return [];
      return [{ element, x, y, looks: `${element.className} ${width} ${height}` }];
    });
    return reached.map(({ element, x, y, looks }) => ({
      name: nameOf(element),
      isField: element.matches('input, textarea'),
      looks,
      alike: reached.filter((other) => other.looks === looks).length,
      x,
      y,
    }));
  }

  function textsOnShow() {
    const texts: Element[] = [];
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const { parentElement, textContent } = walker.currentNode;
      if (parentElement && textContent?.trim() && isShown(parentElement)) texts.push(parentElement);
    }
    return texts;
  }

  function frontOf(route: Route): Route {
    const front = route.routes?.[route.index ?? 0];
    return front && !route.isDrawerOpen ? frontOf(front) : route;
  }

  function look(): Sight {
    const top = drawn();
    const store = find((fiber) => fiber.memoizedProps?.store, top)?.memoizedProps?.store;
    if (store) hearWorkers(store);
    const root = find((fiber) => fiber.memoizedProps?.route, top)?.memoizedProps?.route;
    const front = root && frontOf(root);
    const view = find((fiber) => front && fiber.memoizedProps?.route === front, top);
    const layer = (find((fiber) => fiber.stateNode instanceof Element, view?.child)?.stateNode as Element)?.parentNode;

    const dialog = [...document.querySelectorAll('[aria-modal="true"]')].findLast(isShown);
    const question = [...document.querySelectorAll('[role="alertdialog"]')].findLast(isShown);
    const firstShown = (selector: string) => [...document.querySelectorAll(selector)].find(isShown);
    // Some steps of a wizard have no heading, and only the text that is read out tells them apart.
    const heading = firstShown('[role="heading"]') ?? firstShown('[aria-live]');
    const targets = targetsIn(document);
    const texts = textsOnShow();
    const hasPicture = [...document.querySelectorAll('img, video, canvas, [role="progressbar"]')].some(isShown);
    const state = store?.getState();
    return {
      scene: front?.routeName ?? '',
      heading: heading ? nameOf(heading) : '',
      dialog: dialog ? nameOf(dialog.querySelector('[role="menuitem"]') ?? dialog) : '',
      targets,
      isBlank: targets.length === 0 && texts.length === 0 && !hasPicture,
      canScroll: document
        .elementsFromPoint(innerWidth / 3, innerHeight / 2)
        .some((element) => element.scrollHeight > element.clientHeight + 40),
      isSignedIn: !!state?.session.sessionId && state.session.sessionId !== 'LOGGED_OUT',
      hasPasscode: !!state?.settings.passcode.set,
      besideScene: state?.session.isEnding
        ? []
        : texts.filter((text) => !layer?.contains(text) && !text.closest('[role="alertdialog"], dialog')).map(nameOf),
      // A running update and a running copy turn for as long as somebody looks at them, and say that they need not.
      isLoading:
        !document.querySelector('[data-testid="helper-primary"]:enabled, [data-testid="usb-primary"]:enabled') &&
        [...(question ?? document).querySelectorAll('[role="progressbar"]:not([aria-valuenow])')].some(isShown),
      slips: texts.map(({ textContent }) => textContent ?? '').filter((text) => SLIP.test(text)),
      thrown: thrown.splice(0),
    };
  }

  async function calm() {
    for (let frames = 0; frames < MOST_FRAMES; frames++) {
      await new Promise((resolve) => {
        requestAnimationFrame(() => setTimeout(resolve));
        // A page that has just been covered by another draws no frame until that one is closed.
        setTimeout(resolve, 1000);
      });
      if (calls.size === 0) return;
    }
    calls.clear();
  }

  globalThis.probe = { calm, look };
}
