/*
 * Shows labels, links, colour roles, text styles and small marks as specimens, each a component
 * that lays its samples out in a `Spread`. Two of them walk through `textClr` and `textStyles`, so
 * a role or style that is added there turns up here by itself. The theme in use gives the labels
 * their colours.
 */
import { View } from 'react-native';
import { BreadCrumbs, PaginationDots } from '../kit';
import { Breadcrumb } from '../kit/marks';
import { UserAvatar } from '../pictures/UserAvatar';
import { type Shelf, Spread } from '../testing/specimens';
import { styleAtoms } from '../theme/styleAtoms';
import { useTheme } from '../theme/useTheme';
import { SelectionMark } from '../toolbar/SelectionMark';
import { Label, LargeLabel, SmallLabel } from './Label';
import { Link, LinkText } from './Link';
import { textStyles } from './textStyles';

function Labels() {
  const { textClr } = useTheme();
  return (
    <Spread>
      <LargeLabel text="LargeLabel" style={textClr.primary} />
      <Label text="Label" style={textClr.primary} />
      <SmallLabel text="SmallLabel" style={textClr.quaternary} />
      <Link text="Link" url="https://example.com" />
      <LinkText text="LinkText" />
    </Spread>
  );
}

/**
 * Each name is written in its own colour. `transparent` has the same colour as the primary ground,
 * so on that ground its name cannot be seen.
 */
function Roles() {
  const { textClr } = useTheme();
  return (
    <Spread>
      {Object.entries(textClr).map(([role, color]) => (
        <Label key={role} text={role} style={color} />
      ))}
    </Spread>
  );
}

function Styles() {
  const { textClr } = useTheme();
  // The theme's colour stands last and replaces that of the style. Without it the white
  // `largeMediumButton` would vanish on a white ground.
  return (
    <Spread>
      {Object.entries(textStyles).map(([name, style]) => (
        <Label key={name} text={name} style={[style, textClr.primary]} />
      ))}
    </Spread>
  );
}

export default {
  title: 'Texts and marks',
  specimens: {
    'Labels and links': Labels,
    textClr: Roles,
    textStyles: Styles,
    'UserAvatar, Breadcrumb, BreadCrumbs, SelectionMark, PaginationDots': () => (
      <Spread>
        <View>
          <UserAvatar />
          <Breadcrumb position={{ top: -5, right: -5 }} />
        </View>
        <View>
          <UserAvatar style={styleAtoms.iconButton28} />
          <BreadCrumbs breadcrumbs={{ settings: true }} scene="settings" />
        </View>
        <SelectionMark selected />
        <SelectionMark selected={false} />
        <PaginationDots stepIndex={1} />
      </Spread>
    ),
  },
} satisfies Shelf;
