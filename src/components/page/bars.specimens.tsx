/*
 * Gives a shelf of specimens that show the navigation bars, headings and footer toolbars with
 * fixed sample data. Each entry is a function under its display name, so its elements are built
 * only when it is called. The buttons made here share `doNothing` as their handler, and the icon
 * buttons and the toolbar list are reused between entries.
 */
import { View } from 'react-native';
import { IconButton } from '../button/IconButton';
import { FooterToolbarWithButtons } from '../kit';
import { doNothing, type Shelf, Stage } from '../testing/specimens';
import { styleAtoms } from '../theme/styleAtoms';
import { FooterToolbar, FooterToolbarButton } from '../toolbar/FooterToolbar';
import { MainHeaderComponent as FlowHeader } from './FlowHeader';
import { MainHeaderComponent } from './MainHeader';
import { NavigationBar, NavigationBarUlo, PlainNavigationBar } from './NavigationBar';

const search = <IconButton name="search" accessibilityLabel="Search" onPress={doNothing} />;
const more = <IconButton name="more" accessibilityLabel="More" onPress={doNothing} />;

/**
 * `as const` keeps each `iconSrc` as its literal name instead of widening it to `string`. The list
 * is also read-only, and two kinds of toolbar draw from it.
 */
const BUTTONS = [
  { key: 'share', text: 'Share', iconSrc: 'share', onPress: doNothing },
  { key: 'album', text: 'Add to album', iconSrc: 'add-to-album', onPress: doNothing },
  { key: 'save', text: 'Save', iconSrc: 'save', onPress: doNothing },
  { key: 'delete', text: 'Delete', iconSrc: 'delete', onPress: doNothing },
] as const;

/**
 * `key` is taken out before the spread because React wants it given directly, and does not hand it
 * on as a prop.
 */
const Toolbar = ({ darkTheme }: { readonly darkTheme?: boolean }) => (
  <FooterToolbar darkTheme={darkTheme}>
    {BUTTONS.map(({ key, ...button }) => (
      <FooterToolbarButton key={key} {...button} darkTheme={darkTheme} />
    ))}
  </FooterToolbar>
);

export default {
  title: 'Bars',
  specimens: {
    // The second title has 39 characters, above the limit of 18 or 20, so it is set smaller and
    // may take two lines. With one button on its left and two on its right, it stands in the
    // middle of what they leave. The path in the third bar appears in pvo only, where it makes the
    // bar 10 higher.
    NavigationBar: () => (
      <>
        <NavigationBar defaultLeft title="Settings" />
        <NavigationBar
          defaultLeft
          closeButton
          title="Summer at the lake with all the cousins"
          right={
            <>
              {search}
              {more}
            </>
          }
        />
        <NavigationBar
          defaultLeft
          title="Taxes"
          isShowHistoryPath
          historyPath="Home/Documents/Taxes"
          right={more}
          noBorder
        />
      </>
    ),
    'NavigationBarUlo, over the header of a flow': () => (
      <>
        <NavigationBarUlo backButton noBorder />
        <FlowHeader topLabel="Plug it in" bottomLabel="Wait until the light stops blinking." style={styleAtoms.pb3} />
      </>
    ),
    // Needs no `style` for its room, unlike the flow header above: without `styleWithoutHeader` it
    // gets 65 over it and 30 under it.
    MainHeaderComponent: () => (
      <MainHeaderComponent topLabel="Almost there…" bottomLabel="The owner has been asked to let you in." />
    ),
    PlainNavigationBar: () => <PlainNavigationBar leftButton={search} rightButton={more} />,
    FooterToolbar: () => (
      <Stage height={120}>
        <Toolbar />
      </Stage>
    ),
    'FooterToolbar, over a photo': () => (
      <View style={styleAtoms.bgBlack}>
        <Toolbar darkTheme />
      </View>
    ),
    'FooterToolbarWithButtons, which knows no theme': () => <FooterToolbarWithButtons buttons={BUTTONS} />,
  },
} satisfies Shelf;
