/** Tells of each link with which the running app is opened, until the returned function is called. */
export type OnLink = (listener: (url: string) => void) => () => void;
