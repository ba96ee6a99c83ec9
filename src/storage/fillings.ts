import { oneRecord, userRecord } from './perUser';

interface Filling {
  readonly deviceId: string;
  readonly fileIds: readonly string[];
}

/** By new album or post, the files that the box is to put into it. What is still here at a start was cut short. */
const fillings = userRecord('groupsBeingFilled', oneRecord<Readonly<Record<string, Filling>>>());

export const getFillings = async (userId: string) => (await fillings.get(userId)) ?? {};

export const beginFilling = (userId: string, groupId: string, filling: Filling) =>
  fillings.change(userId, (all) => ({ ...all, [groupId]: filling }));

export const endFilling = (userId: string, groupId: string) =>
  fillings.change(userId, ({ [groupId]: _, ...others } = {}) => others);
