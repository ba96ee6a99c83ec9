import type { APPTENTIVE_EVENTS } from '@/config/constants';

/** Marks a good moment to ask for a rating. The app has no rating prompt yet, so nothing follows from it. */
export function* onApptentiveEngageEvent(_event: keyof typeof APPTENTIVE_EVENTS) {}
