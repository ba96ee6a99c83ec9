/**
 * Browsers stop at about 16 million px of height on sharp screens and place things wrongly before that. So rows that are
 * taller together than a safe height scroll on a track of that height. Near both ends a pixel of the track is a pixel of
 * the rows; between them it stands for several.
 */
export const SAFE_HEIGHT = 4_000_000;
const TRUE_END = SAFE_HEIGHT / 4;

export const trackHeight = (total: number) => Math.min(total, SAFE_HEIGHT);

const scale = (total: number) => (total - 2 * TRUE_END) / (SAFE_HEIGHT - 2 * TRUE_END);

/** The offset among the rows for which a place on the track stands. */
export function toOffset(position: number, total: number) {
  if (total <= SAFE_HEIGHT || position <= TRUE_END) return position;
  if (position >= SAFE_HEIGHT - TRUE_END) return position + total - SAFE_HEIGHT;
  return TRUE_END + (position - TRUE_END) * scale(total);
}

/** The place on the track that stands for an offset among the rows. */
export function toPosition(offset: number, total: number) {
  if (total <= SAFE_HEIGHT || offset <= TRUE_END) return offset;
  if (offset >= total - TRUE_END) return offset - total + SAFE_HEIGHT;
  return TRUE_END + (offset - TRUE_END) / scale(total);
}

/** Is a pixel of the track a pixel of the rows where a window of that height stands? */
export const isTrue = (offset: number, height: number, total: number) =>
  total <= SAFE_HEIGHT || offset < TRUE_END || offset + height > total - TRUE_END;
