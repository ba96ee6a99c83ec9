// What a map needs of the internet: its library and its tiles. They ask for no token.
import { serve } from '../http/content';
import { json } from '../http/reply';
import type { Routes } from '../http/routes';

const MOST_ZOOM = 28;

const library = (file: string, type: string): Routes => ({
  [`GET /library/${file}`]: (call) => serve(call, { source: `node_modules/ol/${file}`, type, tag: 'library' }),
});

export const mapRoutes: Routes = {
  ...library('ol.css', 'text/css; charset=utf-8'),
  ...library('dist/ol.js', 'text/javascript; charset=utf-8'),
  'GET /tiles/:z/:x/:y.png': async (call) => {
    const [z, x, y] = [call.params.z, call.params.x, call.params.y].map(Number) as [number, number, number];
    const isBelow = (number: number, end: number) => Number.isInteger(number) && number >= 0 && number < end;
    if (!isBelow(z, MOST_ZOOM + 1) || !isBelow(x, 2 ** z) || !isBelow(y, 2 ** z))
      return json({ key: 'notFound', message: 'There is no such tile' }, 404);
    const { drawTile } = await import('./tiles');
    return serve(call, { source: await drawTile(z, x, y), type: 'image/png', tag: 'tile' });
  },
};
