/*
 * Shows an opened PDF as a scrolling column of sheets, one per page, and draws only those near the
 * window. One observer keeps the width and another the set of near pages; a sheet is given that
 * width while it is near and 0 otherwise. That number alone starts and ends a drawing, so pages
 * far away hold no pixels.
 */
import type { PDFDocumentProxy } from 'pdfjs-dist';
import { type CSSProperties, type KeyboardEvent, memo, useEffect, useRef, useState } from 'react';

/** Browsers draw nothing on a larger canvas. */
const MOST_PIXELS = 2 ** 24;
const TURNS: Readonly<Record<string, number>> = { ArrowLeft: -1, ArrowRight: 1 };

/** Every page has a sheet at least as high as the window, and is drawn only while that is near. */
export function Pages({ pdf, label }: { readonly pdf: PDFDocumentProxy; readonly label: string }) {
  const scroller = useRef<HTMLDivElement>(null);
  const [width, setWidth] = useState(0);
  const [near, setNear] = useState<ReadonlySet<number>>(new Set([1]));

  useEffect(() => {
    const root = scroller.current as HTMLDivElement;
    const sizes = new ResizeObserver(() => setWidth(root.clientWidth));
    sizes.observe(root);
    const within = new Set<number>();
    const sheets = new IntersectionObserver(
      (changes) => {
        for (const { target, isIntersecting } of changes)
          within[isIntersecting ? 'add' : 'delete'](Number((target as HTMLElement).dataset.page));
        // The observer reports only what changed, so the set lives on between its calls. React
        // gets a copy, as it would ignore the same object.
        setNear(new Set(within));
      },
      { root, rootMargin: '90% 0px' },
    );
    for (const sheet of root.children) sheets.observe(sheet);
    root.focus();
    return () => {
      sizes.disconnect();
      sheets.disconnect();
    };
  }, []);

  // ArrowRight goes one window height down and ArrowLeft one up. Other keys find no turn here and
  // keep what the browser does with them.
  const turn = ({ key, currentTarget }: KeyboardEvent) =>
    TURNS[key] && currentTarget.scrollBy({ top: TURNS[key] * currentTarget.clientHeight });

  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the keys scroll it
    <div ref={scroller} role="document" aria-label={label} tabIndex={0} onKeyDown={turn} style={styles.scroller}>
      {Array.from({ length: pdf.numPages }, (_, index) => index + 1).map((number) => (
        <Sheet key={number} pdf={pdf} number={number} width={near.has(number) ? width : 0} />
      ))}
    </div>
  );
}

interface SheetProps {
  readonly pdf: PDFDocumentProxy;
  readonly number: number;
  /** 0 while it is not to be drawn. */
  readonly width: number;
}

/**
 * Thanks to memo, a change of the near pages renders only the sheets whose width switches between
 * 0 and the real one.
 */
const Sheet = memo(({ pdf, number, width }: SheetProps) => {
  const paper = useRef<HTMLDivElement>(null);

  useEffect(() => {
    if (!width) return undefined;
    const holder = paper.current as HTMLDivElement;
    const canvas = document.createElement('canvas');
    const leaving = new AbortController();

    async function draw() {
      const page = await pdf.getPage(number);
      // The sheet may have left while the page was fetched. Throwing ends the drawing before it
      // starts, and the catch below swallows it.
      leaving.signal.throwIfAborted();
      const size = page.getViewport({ scale: 1 });
      // It stays when the drawing goes, so that the pages below do not move.
      holder.style.aspectRatio = `${size.width} / ${size.height}`;
      const sharp = (width * devicePixelRatio) / size.width;
      // The smaller scale wins. A page of 595 by 842 in a width of 800 at a pixel ratio of 2 needs
      // 1600 / 595, about 2.69, well below its limit of about 5.79.
      const viewport = page.getViewport({ scale: Math.min(sharp, Math.sqrt(MOST_PIXELS / size.width / size.height)) });
      Object.assign(canvas, { width: Math.round(viewport.width), height: Math.round(viewport.height) });
      Object.assign(canvas.style, styles.canvas);
      const drawing = page.render({ canvas, viewport });
      leaving.signal.addEventListener('abort', () => {
        drawing.cancel();
        page.cleanup();
      });
      const [, { items }] = await Promise.all([drawing.promise, page.getTextContent()]);
      // The text may come after the cleanup has run, and the canvas would then be appended with
      // nobody left to remove it.
      leaving.signal.throwIfAborted();
      // What lies inside a canvas is for screen readers.
      canvas.textContent = items.map((item) => ('str' in item ? item.str : '')).join(' ');
      holder.append(canvas);
    }
    // A page that cannot be drawn stays white, and the others can still be read.
    draw().catch(() => {});

    return () => {
      leaving.abort();
      canvas.remove();
      // Without a width the canvas gives up its pixels now, not whenever it is collected.
      canvas.width = 0;
    };
  }, [pdf, number, width]);

  return (
    <div data-page={number} style={styles.sheet}>
      <div ref={paper} style={styles.paper} />
    </div>
  );
});

const styles = {
  scroller: {
    position: 'absolute',
    inset: 0,
    overflowY: 'scroll',
    scrollSnapType: 'y mandatory',
    colorScheme: 'dark',
    outline: 'none',
    cursor: 'auto',
  },
  sheet: {
    display: 'flex',
    alignItems: 'center',
    boxSizing: 'border-box',
    minHeight: '100%',
    paddingBottom: 4,
    scrollSnapAlign: 'start',
  },
  paper: { position: 'relative', width: '100%', aspectRatio: '595 / 842', background: '#ffffff' },
  canvas: { position: 'absolute', width: '100%', height: '100%' },
} satisfies Record<string, CSSProperties>;
