import type { ContainerProps } from './ContainerProps';
import { Layer } from './Layer';

/** Scenes drawn over the app, which stays in place and visible around them. */
export const Lightbox = ({ route, children }: ContainerProps) =>
  route.routes?.map(({ key }, at) => (
    <Layer key={key} isFront={at === route.index} isVisible isAnimated={at > 0}>
      {children[at]}
    </Layer>
  ));
