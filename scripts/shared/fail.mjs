/** Ends a command that cannot do what it was asked to. */
export function fail(message) {
  console.error(message);
  process.exit(2);
}
