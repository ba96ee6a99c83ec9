/** Forgets every picture of the box. A phone keeps them by session, so that there is nothing left to do: see `Picture`. */
export function clearPictures() {}
