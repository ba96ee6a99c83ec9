import { oneRecord, userRecord } from './perUser';

type Pairs = readonly string[];

/** By person, whom they have given a right to something, and nobody has told of it yet: "item person" for each. */
const untold = userRecord('untoldInvitations', oneRecord<Pairs>());

export const getUntold = async (userId: string): Promise<Pairs> => (await untold.get(userId)) ?? [];

export const addUntold = (userId: string, pairs: Pairs) =>
  untold.change(userId, (all = []) => [...new Set([...all, ...pairs])]);

export const removeUntold = (userId: string, pairs: Pairs) =>
  untold.change(userId, (all = []) => all.filter((pair) => !pairs.includes(pair)));
