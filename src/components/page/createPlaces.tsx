import type { ComponentType } from 'react';

export type NoProps = Record<never, never>;

/** Places in a screen for features that it cannot import. The app fills them once; one left empty takes no room. */
export function createPlaces<Props extends Record<string, object>>() {
  type Filled = { readonly [Name in keyof Props]?: ComponentType<Props[Name]> };
  let filled: Filled = {};

  return {
    fill(components: Filled) {
      filled = components;
    },
    Place<Name extends keyof Props>({ name, ...props }: { readonly name: Name } & Props[Name]) {
      const Content = filled[name] as ComponentType | undefined;
      return Content ? <Content {...props} /> : null;
    },
  };
}
