import type { Reply } from '../../../simulator/http/reply';
import type { InProcess } from '../../../simulator/inProcess';

/** As whoever stands between the phone and the box may write where something new lies. */
export function nameWholeAddresses({ faults, world }: InProcess) {
  const { around } = faults;
  faults.around = async (call, handler) => {
    const reply = (await around(call, handler)) as Reply;
    const location = `${reply.headers?.location}`;
    return location.startsWith('/sdk/')
      ? { ...reply, headers: { ...reply.headers, location: world.url + location } }
      : reply;
  };
}
