import type { Box } from './box/box';
import { type Call, readFields } from './http/call';
import type { Fault, Faults } from './http/faults';
import { json } from './http/reply';
import type { Routes } from './http/routes';
import type { Tokens } from './identity/tokens';
import type { Library } from './library/library';

export interface Controlled {
  readonly box: Box;
  readonly faults: Faults;
  readonly tokens: Tokens;
  /** The library as it was at the start, or a sample one of so many photos. */
  readonly fill: (photos?: number) => Promise<Library>;
}

const done = json({});

/** What a test can do to the world around the app. */
export function controlRoutes({ box, faults, tokens, fill }: Controlled): Routes {
  const reset = async () => {
    faults.clear();
    box.isPlugged = true;
    box.library = await fill();
    return done;
  };

  const seed = async (call: Call) => {
    const { photos } = await readFields(call);
    if (!Number.isInteger(photos) || Number(photos) < 0) return json({ message: '"photos" is a whole number' }, 400);
    box.library = await fill(Number(photos));
    return done;
  };

  const addFault = async (call: Call) => {
    const fault = await readFields(call);
    if (typeof fault.match !== 'string') return json({ message: '"match" is a part of an address' }, 400);
    faults.add(fault as unknown as Fault);
    return done;
  };

  const plug = (isPlugged: boolean) => () => {
    box.isPlugged = isPlugged;
    return done;
  };

  return {
    'POST /reset': reset,
    'POST /seed': seed,
    'POST /fault': addFault,
    'POST /unplug': plug(false),
    'POST /plug': plug(true),
    'POST /expire-tokens': () => {
      tokens.void('access');
      return done;
    },
    'POST /revoke-tokens': () => {
      tokens.void('access');
      tokens.void('refresh');
      return done;
    },
  };
}
