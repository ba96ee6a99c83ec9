/** A picture that has been loaded: the address under which the page shows it, and its size. */
export interface LoadedPicture {
  readonly bytes: number;
}

interface Entry<P> {
  readonly picture: P;
  users: number;
  isKept: boolean;
}

export interface CacheLimits {
  readonly bytes: number;
  readonly count: number;
}

/** Keeps the pictures used last. One that goes is let go at once, or as soon as nothing on screen uses it any more. */
export function createPictureCache<P extends LoadedPicture>(limits: CacheLimits, letGo: (picture: P) => void) {
  const entries = new Map<string, Entry<P>>();
  let bytes = 0;

  const remove = (uri: string, entry: Entry<P>) => {
    entries.delete(uri);
    bytes -= entry.picture.bytes;
    entry.isKept = false;
    if (!entry.users) letGo(entry.picture);
  };

  const trim = () => {
    for (const [uri, entry] of entries) {
      if (bytes <= limits.bytes && entries.size <= limits.count) return;
      if (!entry.users) remove(uri, entry);
    }
  };

  const touch = (uri: string, entry: Entry<P>) => {
    entries.delete(uri);
    entries.set(uri, entry);
  };

  return {
    /** A picture that is about to be shown. It counts as used, so that it stays until it is held. */
    get(uri: string) {
      const entry = entries.get(uri);
      if (entry) touch(uri, entry);
      return entry?.picture;
    },

    add(uri: string, picture: P) {
      entries.set(uri, { picture, users: 0, isKept: true });
      bytes += picture.bytes;
    },

    /** Holds a picture that is on screen. The function that comes back gives it free. */
    hold(uri: string) {
      const entry = entries.get(uri);
      if (!entry) return undefined;
      entry.users++;
      touch(uri, entry);
      trim();
      return () => {
        entry.users--;
        if (entry.isKept) {
          touch(uri, entry);
          trim();
        } else if (!entry.users) letGo(entry.picture);
      };
    },

    clear() {
      for (const [uri, entry] of entries) remove(uri, entry);
    },
  };
}
