import type { ComponentType } from 'react';

/** What features that build on the timeline show inside it. */
type Places = { readonly [Name in 'castBar' | 'uploadBar' | 'exportOverlay']?: ComponentType };

let places: Places = {};

/** Called once by the app, because the timeline cannot import those features. A place left empty takes no room. */
export const fillTimelinePlaces = (filled: Places) => {
  places = filled;
};

export function Place({ name }: { readonly name: keyof Places }) {
  const Content = places[name];
  return Content ? <Content /> : null;
}
