import { useState } from 'react';
import type { ContainerProps } from '../router/route';
import { frontOf } from '../router/route';
import { Layer } from './Layer';

/** Scenes that lie on one another. Those beneath the top one keep their state and are not to be seen or reached. */
export function Stack({ route, children }: ContainerProps) {
  const [first] = useState(frontOf(route)?.key);
  return route.routes?.map(({ key }, at) => (
    <Layer key={key} isFront={at === route.index} isAnimated={key !== first} staysUntilCovered>
      {children[at]}
    </Layer>
  ));
}
