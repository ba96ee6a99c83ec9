import type { Call } from './call';
import { type hangUp, json, type Reply, type silence } from './reply';

export type Answer = Reply | typeof hangUp | typeof silence;
export type Handler<Given extends Call = Call> = (call: Given) => Answer | Promise<Answer>;

/** Handlers by method and path; `:name` stands for one part of a path, a closing `*` for the rest of it. */
export type Routes<Given extends Call = Call> = Readonly<Record<string, Handler<Given>>>;

function matcher(route: string, prefix: string) {
  const [method = '', path = ''] = route.split(' ');
  const pattern = `${prefix}${path}`.replace(/:(\w+)/g, '(?<$1>[^/]+)').replace(/\*$/, '(?<rest>.*)');
  const whole = new RegExp(`^${pattern}$`);
  return (call: Call) => (call.method === method ? whole.exec(call.path) : null);
}

const decoded = (groups: Record<string, string> = {}) =>
  Object.fromEntries(Object.entries(groups).map(([name, value]) => [name, decodeURIComponent(value)]));

/** Hands a call to the first route that fits, each table standing below its prefix. */
export function router<Given extends Call>(tables: Readonly<Record<string, Routes<Given>>>): Handler<Given> {
  const routes = Object.entries(tables).flatMap(([prefix, table]) =>
    Object.entries(table).map(([route, handler]) => ({ match: matcher(route, prefix), handler })),
  );
  return (call) => {
    for (const { match, handler } of routes) {
      const found = match(call);
      if (found) return handler({ ...call, params: decoded(found.groups) });
    }
    return json({ key: 'notFound', message: `Nothing answers ${call.method} ${call.path}` }, 404);
  };
}
