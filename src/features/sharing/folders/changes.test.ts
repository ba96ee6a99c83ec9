import { expect, test } from 'vitest';
import { CAN_EDIT, CAN_VIEW } from '@/config/constants';
import { changeFor } from './changes';

const entity = { id: 'anna', type: 'user' } as const;
const creatorEntity = { id: 'mira', type: 'user' } as const;
const on = (fileId: string, value: string) => ({ id: `on ${fileId}`, fileId, value, entity, creatorEntity });

test.each([
  ['no right', [], CAN_VIEW, 'create'],
  ["somebody else's right", [{ ...on('item', CAN_VIEW), entity: creatorEntity }], CAN_VIEW, 'create'],
  ['less from above', [on('above', CAN_VIEW)], CAN_EDIT, 'create'],
  ['more from above', [on('above', CAN_EDIT)], CAN_VIEW, undefined],
  ['another right', [on('item', CAN_EDIT)], CAN_VIEW, 'patch'],
  ['another right, and enough from above', [on('item', CAN_EDIT), on('above', CAN_VIEW)], CAN_VIEW, 'delete'],
  ['the same right, and more from above', [on('item', CAN_VIEW), on('above', CAN_EDIT)], CAN_VIEW, undefined],
  ["the owner's right", [{ ...on('item', 'FileAll'), creatorEntity: undefined }], CAN_VIEW, undefined],
])('sharing with somebody who has %s', (_, held, value, action) => {
  expect(changeFor('item', entity, value, held)?.action).toBe(action);
});
