/** Until the returned function is called, the screen stays on, and with it the app. */
export type StayAwake = () => () => void;
