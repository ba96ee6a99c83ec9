// What lies on top of what. An open layer takes the back button and the Escape key from all that lies beneath it.
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
  useSyncExternalStore,
} from 'react';
import { Keyboard } from 'react-native';
import { leadReader, readOut } from '@/platform/appearance';
import { createListeners } from '@/store/listeners';
import { onEscapeKey } from './escapeKey';

/** From the bottom to the top. Toasts lie above them all and take nothing. */
const LEVELS = ['scenes', 'notices', 'shareExtension', 'prompts'] as const;
type Level = (typeof LEVELS)[number];

interface Surroundings {
  readonly level: Level;
  /** Something else lies in front of all that is drawn here. */
  readonly isCovered: boolean;
}

const SurroundingsContext = createContext<Surroundings>({ level: 'scenes', isCovered: false });

/** The name that was told last among those that take each other's place here. */
const LastStepContext = createContext<{ name?: string }>({});

/** Tells the layers within where they lie. What is left out is as around it. */
export function Surrounding({ children, ...own }: Partial<Surroundings> & { readonly children: ReactNode }) {
  const outer = useContext(SurroundingsContext);
  const level = own.level ?? outer.level;
  const isCovered = own.isCovered || outer.isCovered;
  const value = useMemo(() => ({ level, isCovered }), [level, isCovered]);
  const [lastStep] = useState({});
  return (
    <SurroundingsContext.Provider value={value}>
      <LastStepContext.Provider value={lastStep}>{children}</LastStepContext.Provider>
    </SurroundingsContext.Provider>
  );
}

/** Whether what is drawn here belongs to a scene, and not to what lies over all of them. */
export const useIsInScene = () => useContext(SurroundingsContext).level === 'scenes';

/** Another page has just come in front of the one that is drawn here, and needs the connection for its own pictures. */
export const GivesWay = createContext(false);

/** In ms. A phone fetches pictures in the order in which they were asked for. */
const HEAD_START = 3000;

/** Tells which of several pages give way, by what names them. */
export function useGivingWay<Name extends string | number | undefined>(front: Name) {
  const isBehind = useContext(GivesWay);
  const [shown, setShown] = useState({ front, isNew: false });
  if (shown.front !== front) setShown({ front, isNew: true });
  useEffect(() => {
    const timer = setTimeout(() => setShown({ front, isNew: false }), HEAD_START);
    return () => clearTimeout(timer);
  }, [front]);
  return (page: Name) => isBehind || (shown.isNew && page !== front);
}

interface OpenLayer extends Surroundings {
  /** Of two layers on one level, the one with the higher number opened later and lies in front. */
  readonly id: number;
  readonly leave: () => void;
}

let opened = 0;
let layers: readonly OpenLayer[] = [];
const { subscribe, tell } = createListeners();

function setLayers(next: readonly OpenLayer[]) {
  layers = next;
  tell();
}

const isAbove = (one: OpenLayer, other: OpenLayer) =>
  LEVELS.indexOf(one.level) - LEVELS.indexOf(other.level) || one.id - other.id;

/** The layer on top, or nothing where a page itself is in front. */
export const frontLayer = (): OpenLayer | undefined =>
  layers
    .filter(({ isCovered }) => !isCovered)
    .sort(isAbove)
    .at(-1);

/** Whether a notice, a menu or an alert lies over all scenes. */
export const useAreScenesCovered = () =>
  useSyncExternalStore(subscribe, () => (frontLayer()?.level ?? 'scenes') !== 'scenes');

/** Whether something lies over the page in front. A finger that strokes over it then means that, and not the page. */
export const useIsPageCovered = () => useSyncExternalStore(subscribe, () => !!frontLayer());

/** Whether another page hides all that is drawn here. A dialog that is a scene of its own only dims it. */
export function useIsHidden() {
  const { isCovered } = useContext(SurroundingsContext);
  const front = useSyncExternalStore(subscribe, () => frontLayer()?.level);
  return front === 'shareExtension' || (isCovered && front !== 'scenes');
}

/** Closes the notices that can be closed, for a page that opens by itself and would open beneath them. */
export function leaveNotices(): void {
  for (const { level, leave } of layers) if (level === 'notices') leave();
}

/**
 * Makes what a component draws a layer for as long as it is open. Without a way out it swallows the presses, because it
 * wants an answer. Returns the layer's id.
 */
export function useLayer(onLeave?: () => void, isOpen = true): number {
  // Counted while drawing, because the effects of what lies within a layer come before its own.
  const [id] = useState(() => ++opened);
  const surroundings = useContext(SurroundingsContext);
  const leave = useEffectEvent(() => onLeave?.());

  useEffect(() => {
    if (!isOpen) return undefined;
    const layer = { ...surroundings, id, leave: () => leave() };
    setLayers([...layers, layer]);
    const ignoreEscape = onEscapeKey(() => frontLayer() === layer, layer.leave);
    return () => {
      setLayers(layers.filter((other) => other !== layer));
      ignoreEscape();
    };
  }, [surroundings, id, isOpen]);
  return id;
}

/**
 * Has Android's screen reader say the name of a page that comes to the front, or that takes another name, as the list of a
 * folder does. The phone tells it of new windows alone, and to that a page is none. An iPhone leads its own to a new scene.
 */
export function usePageName(name?: string): void {
  const { isCovered } = useContext(SurroundingsContext);
  useEffect(() => {
    if (!isCovered) leadReader(null, name);
  }, [isCovered, name]);
}

/**
 * Has an iPhone's say the name of what takes the place of another within its scene, such as the next folder. It is led to a
 * new scene alone, so it is told of each name after the first.
 */
export function useNextName(name?: string): void {
  const { isCovered } = useContext(SurroundingsContext);
  const last = useContext(LastStepContext);
  useEffect(() => {
    if (isCovered || !name) return;
    if (last.name && last.name !== name) readOut(name);
    last.name = name;
  }, [isCovered, last, name]);
}

/** Both, for a page that takes the place of another, as the steps of a set-up do, often by themselves. */
export function useStepName(name?: string): void {
  usePageName(name);
  useNextName(name);
}

/** For what has no field of its own. One beneath would keep the phone's keyboard, on an iPhone over the buttons of what has come. */
export function useKeyboardClosed(front: string | number | undefined): void {
  useEffect(() => {
    if (front) Keyboard.dismiss();
  }, [front]);
}
