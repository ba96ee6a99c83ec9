import { type ComponentType, memo, useContext, useMemo } from 'react';
import { SceneLayers } from '@/components/dialogs/SceneLayers';
import { Boundary } from '@/components/page/Boundary';
import { BackButtonContext } from '@/components/page/backButton';
import { registerPageButton } from './back/pageButtons';
import { DrawerContainer } from './containers/DrawerContainer';
import { Lightbox, Overlay } from './containers/overlays';
import { Stack } from './containers/Stack';
import { Tabs } from './containers/Tabs';
import { FailedScene } from './FailedScene';
import type { ContainerProps, Route } from './router/route';
import { sceneOf } from './router/sceneTable';
import type { ContainerKind } from './scenes';
import { RouteContext, ScreensContext } from './screens';

const CONTAINERS: Readonly<Record<ContainerKind, ComponentType<ContainerProps>>> = {
  overlay: Overlay,
  modal: ({ children }) => children,
  lightbox: Lightbox,
  stack: Stack,
  drawer: DrawerContainer,
  tabs: Tabs,
};

const NO_PARAMS = {};

function SceneView({ route }: { readonly route: Route }) {
  const Screen = useContext(ScreensContext)[route.routeName];
  const registerBackButton = useMemo(() => registerPageButton(route.key), [route.key]);
  return (
    <RouteContext.Provider value={route}>
      <BackButtonContext.Provider value={registerBackButton}>
        {Screen && (
          <Boundary otherwise={(retry) => <FailedScene route={route} onRetry={retry} />}>
            <SceneLayers>
              <Screen params={route.params ?? NO_PARAMS} />
            </SceneLayers>
          </Boundary>
        )}
      </BackButtonContext.Provider>
    </RouteContext.Provider>
  );
}

function RouteAndInner({ route }: { readonly route: Route }) {
  const { kind } = sceneOf(route.routeName);
  if (!kind) return <SceneView route={route} />;
  const Container = CONTAINERS[kind];
  return (
    <Container route={route}>
      {route.routes?.map((inner) => <RouteView key={inner.key} route={inner} />) ?? []}
    </Container>
  );
}

/** A route with all that it holds. A route that has not changed is the same object, and is not drawn again. */
export const RouteView = memo(RouteAndInner);
