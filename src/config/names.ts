/** A vocabulary in which every value is its own name: `names('MONTH', 'DAY').DAY` is 'DAY'. */
export function names<const Name extends string>(...all: Name[]) {
  const vocabulary: Record<string, string> = {};
  for (const name of all) vocabulary[name] = name;
  return vocabulary as { readonly [N in Name]: N };
}
