import { oneRecord, userRecord } from './perUser';

type Pairs = readonly string[];

/** For each person, who has a right from them and was not told of it yet: "item person" for each right. */
const untold = userRecord('untoldInvitations', oneRecord<Pairs>());

export const getUntold = async (userId: string): Promise<Pairs> => (await untold.get(userId)) ?? [];

export const addUntold = (userId: string, pairs: Pairs) =>
  untold.change(userId, (all = []) => [...new Set([...all, ...pairs])]);

export const removeUntold = (userId: string, pairs: Pairs) =>
  untold.change(userId, (all = []) => all.filter((pair) => !pairs.includes(pair)));
