/** The person has asked the system for less movement. */
export const reducesMotion = () => window.matchMedia?.('(prefers-reduced-motion: reduce)').matches;
