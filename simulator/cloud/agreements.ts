// What the owner of a box has agreed to: product improvement and automatic updates.
import type { Box } from '../box/box';
import { readFields } from '../http/call';
import type { World } from '../world/world';
import { answer, badRequest, type CloudCall, type CloudRoutes, membersBox, notFound, ownersBox } from './service';

const TYPES: readonly unknown[] = ['pip', 'autoupdate'];

type Answers = Readonly<Record<string, boolean>>;

const answers = () => new Map<string, Answers>();

/** A box that was given its owner by a control counts as set up with a no. */
export const answersOf = (world: World, box: Box): Answers => world.state(answers).get(box.id) ?? { pip: false };

export const forgetAnswers = (world: World, box: Box) => void world.state(answers).set(box.id, {});

const agreementsOf = (world: World, box: Box) =>
  Object.entries(answersOf(world, box)).map(([type, accepted]) => ({
    type,
    accepted,
    agreementId: `${type}-${box.id}`,
  }));

function store(world: World, box: Box, type: unknown, accepted: unknown) {
  if (!TYPES.includes(type) || typeof accepted !== 'boolean')
    throw badRequest('"accepted" is true or false, for a known "type"');
  world.state(answers).set(box.id, { ...answersOf(world, box), [String(type)]: accepted });
}

async function agree(call: CloudCall) {
  const box = ownersBox(call);
  const items = await readFields(call);
  if (!Array.isArray(items)) throw badRequest('The body is a list of agreements');
  for (const item of items) store(call.world, box, item?.type, item?.accepted);
  return answer(agreementsOf(call.world, box), 201);
}

async function changeAgreement(call: CloudCall) {
  const [, type = '', deviceId] = /^(\w+)-(.+)$/.exec(call.params.agreementId as string) ?? [];
  const box = ownersBox(call, deviceId);
  if (!(type in answersOf(call.world, box))) throw notFound('agreement');
  store(call.world, box, type, (await readFields(call)).accepted);
  return answer(agreementsOf(call.world, box).find((agreement) => agreement.type === type));
}

export const agreementRoutes: CloudRoutes = {
  'GET /device/v1/device/:deviceId/agreement': (call) => answer(agreementsOf(call.world, membersBox(call))),
  'POST /device/v1/device/:deviceId/agreement': agree,
  'PATCH /device/v1/agreement/:agreementId': changeAgreement,
};
