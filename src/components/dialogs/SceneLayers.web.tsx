import type { ReactNode } from 'react';

/** A browser's screen reader keeps to a layer by itself. */
export const SceneLayers = ({ children }: { readonly children: ReactNode }): ReactNode => children;
export const useSceneLayer = (layer: ReactNode): ReactNode => layer;
