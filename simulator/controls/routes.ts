import { readFields } from '../http/call';
import { json, page } from '../http/reply';
import type { Routes } from '../http/routes';
import type { World } from '../world/world';
import { WrongInput, work } from './control';
import { controlPage, pageState } from './page/page';
import { table } from './table';

export const controlRoutes = (world: World): Routes => ({
  'GET ': () => page(controlPage(world)),
  'GET /': () => page(controlPage(world)),
  'GET /state': () => json(pageState(world)),
  'POST /controls/:name': async (call) => {
    const row = table.get(call.params.name as string);
    if (!row) return json({ message: 'There is no such control' }, 404);
    try {
      return json({ result: await work(world, row, await readFields(call)) });
    } catch (error) {
      if (error instanceof WrongInput) return json({ message: error.message }, 400);
      throw error;
    }
  },
});
