/** Makes a wrapper for functions whose calls are to take effect one after the other. */
export function inOrderOfCalls() {
  let last: Promise<unknown> = Promise.resolve();
  return <Args extends unknown[], Result>(call: (...args: Args) => Promise<Result>) =>
    (...args: Args) => {
      const result = last.then(() => call(...args));
      last = result.catch(() => {});
      return result;
    };
}
