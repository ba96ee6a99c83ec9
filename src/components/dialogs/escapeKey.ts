/** On a phone the back button, or a screen reader's gesture, stands for the key. */
export const onEscapeKey = (_isMine: () => boolean, _press: () => void) => (): void => {};
