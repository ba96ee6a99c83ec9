/*
 * Draws the pictures for screens without content. `Illustration` looks up a name in `PICTURES`,
 * draws a backdrop, and calls the entry's `draw` with two inks inside a group that sets the line
 * style for all shapes. The entries are put together from shared parts, such as a box, a phone or
 * a cloud, most of which carry a round badge with a sign. SVG has no depth but the order of
 * drawing, so in each picture what comes later covers what came before. With `IS_PVO` the entry's
 * icon is shown and nothing is drawn.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import { IS_PVO, IS_ULO } from '@/config/flags';
import { Icon, type IconName } from '../icons/Icon';
import { colors } from '../theme/colors';
import { useTheme, useThemeName } from '../theme/useTheme';

/**
 * The colours that a drawing is handed. There is no third for the outlines: a shape that names no
 * stroke inherits the theme's secondary tint from the group in `Illustration`.
 */
interface Inks {
  readonly accent: string;
  /** Fills what stands in front, so that it hides what is behind. */
  readonly paper: string;
}

/** A print with hills and a sun. */
const Photo = ({ accent, paper, place }: Inks & { readonly place: string }) => (
  <G transform={place}>
    <Rect x={-38} y={-42} width={76} height={84} rx={7} fill={paper} />
    <G stroke="none" fill={accent}>
      <Rect x={-30} y={-34} width={60} height={56} rx={3} opacity={0.16} />
      <Circle cx={14} cy={-18} r={7} opacity={0.6} />
      <Path d="M-4 22 14 0l16 16v3a3 3 0 0 1-3 3Z" opacity={0.55} />
      <Path d="M-30 12-12-8l26 30h-41a3 3 0 0 1-3-3Z" />
    </G>
  </G>
);

/** The storage box, with a round badge that holds a sign. */
const Box = ({ accent, paper, sign }: Inks & { readonly sign: string }) => (
  <>
    {IS_ULO ? (
      <>
        <Rect x={46} y={66} width={96} height={88} rx={30} fill={paper} />
        <Circle cx={94} cy={110} r={17} fill={accent} fillOpacity={0.2} />
      </>
    ) : (
      <>
        <Rect x={62} y={46} width={68} height={108} rx={14} fill={paper} />
        <Path d="M62 120h68v20a14 14 0 0 1-14 14H76a14 14 0 0 1-14-14Z" fill={accent} fillOpacity={0.2} />
        <Path d="M76 137h20M115 137h1" />
      </>
    )}
    <Badge accent={accent} paper={paper} sign={sign} place="translate(132 66)" />
  </>
);

/** A USB stick, with such a badge. */
const Stick = ({ accent, paper, sign }: Inks & { readonly sign: string }) => (
  <>
    <Rect x={78} y={38} width={36} height={36} rx={4} fill={paper} />
    <Path d="M89 50v6M103 50v6" strokeWidth={4} />
    <Rect x={68} y={70} width={56} height={88} rx={14} fill={paper} />
    <Path d="M68 126h56v18a14 14 0 0 1-14 14H82a14 14 0 0 1-14-14Z" fill={accent} fillOpacity={0.2} />
    <Badge accent={accent} paper={paper} sign={sign} place="translate(130 100)" />
  </>
);

/** A phone with a photo on it, and such a badge. */
const Phone = ({ sign, ...inks }: Inks & { readonly sign: string }) => (
  <>
    <Rect x={66} y={40} width={64} height={118} rx={13} fill={inks.paper} />
    <Path d="M91 51h14M90 147h16" />
    <Photo {...inks} place="translate(98 102) scale(0.56)" />
    <Badge {...inks} sign={sign} place="translate(134 60)" />
  </>
);

/**
 * The second print covers part of the first, and the badge comes last to lie on both. `sign` is
 * taken out of the props because a print has no use for it.
 */
const Photos = ({ sign, ...inks }: Inks & { readonly sign: string }) => (
  <>
    <Photo {...inks} place="translate(80 100) rotate(-12)" />
    <Photo {...inks} place="translate(114 110) rotate(8)" />
    <Badge {...inks} sign={sign} place="translate(146 64)" />
  </>
);

/** A card with a person on it. */
const Card = ({ sign, ...inks }: Inks & { readonly sign: string }) => (
  <>
    <Rect x={54} y={46} width={88} height={108} rx={14} fill={inks.paper} />
    <Circle cx={98} cy={82} r={14} fill={inks.accent} fillOpacity={0.2} />
    <Path d="M74 124a24 20 0 0 1 48 0Z" fill={inks.accent} fillOpacity={0.2} />
    <Path d="M84 139h28" />
    <Badge {...inks} sign={sign} place="translate(142 60)" />
  </>
);

/**
 * The edge in paper colour separates the badge from what lies beneath, so a picture has to draw it
 * after the shapes that it overlaps. The edge is 4 wide and centred on the radius of 23, which
 * leaves 21 for the sign. `place` moves both together, and a scale in it shrinks both.
 */
const Badge = ({ accent, paper, sign, place }: Inks & { readonly sign: string; readonly place: string }) => (
  <G transform={place}>
    <Circle r={23} fill={accent} stroke={paper} strokeWidth={4} />
    <Path d={sign} stroke={paper} strokeWidth={4} />
  </G>
);

/** A router at the right, and with `hasBox` a small box at the left. */
const Router = ({ accent, paper, hasBox }: Inks & { readonly hasBox?: boolean }) => (
  <>
    {hasBox && <Rect x={26} y={78} width={42} height={72} rx={10} fill={paper} />}
    {hasBox && <Path d="M36 137h12M58 137h1" />}
    <Path d="M132 126V98M166 126V98" />
    <Rect x={122} y={126} width={54} height={24} rx={8} fill={paper} />
    <Path d="M133 138h.1M143 138h.1M141 100a11 11 0 0 1 16 0M149 108v.1" stroke={accent} strokeWidth={4} />
  </>
);

/**
 * Unlike the signs below, this is set on the square of 200 itself. Its flat underside lies at 136.
 */
const CLOUD = 'M68 136a27 27 0 0 1-3-53.8 37 37 0 0 1 71-5.2 29.5 29.5 0 0 1-2 59Z';
/**
 * Signs are drawn around 0 0, so that the badge's `place` alone decides where they appear. The
 * last stroke is only 0.1 long: the round caps that it inherits turn it into a dot as wide as the
 * stroke.
 */
const ALERT = 'M0-10V2M0 10v.1';
/**
 * Pairs that follow a move are lines, and a minus sign also parts two numbers: this runs from -10
 * 0 by -3 7 to 10 -7.
 */
const CHECK = 'M-10 0-3 7 10-7';
/**
 * A closed body from -8 -1 to 8 10, then an open bow that stands on its upper edge.
 */
const LOCK = 'M-8-1H8V10H-8ZM-5-1v-5a5 5 0 0 1 10 0v5';
const FLASH = 'M3-12-7 2H7L-3 13';
/**
 * Also used without a badge, in the lens of `notFound`, so it must stay legible in the accent
 * colour too.
 */
const CROSS = 'M-7-7 7 7M7-7-7 7';

/**
 * The badge is centred at 134, two above the cloud's underside, so about half of it hangs out
 * below.
 */
const Cloud = (inks: Inks & { readonly sign: string }) => (
  <>
    <Path d={CLOUD} fill={inks.paper} />
    <Badge {...inks} place="translate(100 134)" />
  </>
);

/** Each on a square of 200, with the line icon that pvo shows in its place. */
const PICTURES = {
  emptyFolder: {
    icon: 'files',
    // The back of the folder is filled with the accent, and the front in paper colour covers its
    // lower part. The front is wider at the top, 38 to 162, than at the bottom, 43 to 157, which
    // makes the folder look open.
    draw: ({ accent, paper }) => (
      <>
        <Path d="M46 140V66a8 8 0 0 1 8-8h28l12 13h52a8 8 0 0 1 8 8v61Z" fill={accent} />
        <Path d="M46 92h108a8 8 0 0 1 8 9l-5 41a9 9 0 0 1-9 8H52a9 9 0 0 1-9-8l-5-41a8 8 0 0 1 8-9Z" fill={paper} />
        <Path d="M86 122h28" stroke={accent} strokeWidth={4} />
      </>
    ),
  },
  nothingYet: {
    icon: 'photos',
    // The same pair as in `Photos`, set a little further apart and without a badge.
    draw: (inks) => (
      <>
        <Photo {...inks} place="translate(80 98) rotate(-12)" />
        <Photo {...inks} place="translate(120 106) rotate(8)" />
      </>
    ),
  },
  noAlbums: {
    icon: 'albums',
    // The three short strokes cross the cover's left edge at 54, from 48 to 62, as a binding does.
    // The print is scaled to 0.8, about 61 wide, to leave a margin on the cover of 94.
    draw: (inks) => (
      <>
        <Rect x={54} y={46} width={94} height={110} rx={9} fill={inks.accent} />
        <Path d="M48 70h14M48 101h14M48 132h14" />
        <Photo {...inks} place="translate(105 101) scale(0.8)" />
      </>
    ),
  },
  notFound: {
    icon: 'search',
    // The handle starts 19 right of and 19 below the lens's centre, which is about 26.9 away and
    // so just within the radius of 27. The lens is drawn after it and leaves no gap. Its paper
    // fill hides the print behind the cross.
    draw: (inks) => (
      <>
        <Photo {...inks} place="translate(84 92) rotate(-8)" />
        <Path d="m141 137 17 17" strokeWidth={8} />
        <Circle cx={122} cy={118} r={27} fill={inks.paper} />
        <Path d={CROSS} transform="translate(122 118)" stroke={inks.accent} strokeWidth={4} />
      </>
    ),
  },
  duplicates: {
    icon: 'clean-up',
    // Neither print is turned, and they lie 30 and 20 apart, so they read as copies, unlike the
    // tilted pair elsewhere. The sign is a minus.
    draw: (inks) => (
      <>
        <Photo {...inks} place="translate(82 94)" />
        <Photo {...inks} place="translate(112 114)" />
        <Badge {...inks} sign="M-9 0H9" place="translate(146 72)" />
      </>
    ),
  },
  tidy: { icon: 'done', draw: (inks) => <Box {...inks} sign={CHECK} /> },
  account: { icon: 'person', draw: (inks) => <Card {...inks} sign={CHECK} /> },
  firmware: { icon: 'firmware', draw: (inks) => <Box {...inks} sign="M0 10V-10M-8-2 0-10 8-2" /> },
  full: { icon: 'warning', draw: (inks) => <Box {...inks} sign={ALERT} /> },
  usbDrive: { icon: 'usb', draw: (inks) => <Stick {...inks} sign="M-10-5H10L5-10M10 5H-10l5 5" /> },
  usbDone: { icon: 'done', draw: (inks) => <Stick {...inks} sign={CHECK} /> },
  usbProblem: { icon: 'warning', draw: (inks) => <Stick {...inks} sign={ALERT} /> },
  unreachable: { icon: 'unreachable', draw: (inks) => <Box {...inks} sign={CROSS} /> },
  noSignal: {
    icon: 'offline',
    // Two arcs and a dot, all centred on 0 across.
    draw: (inks) => <Box {...inks} sign="M-12-4a17 17 0 0 1 24 0M-6 3a9 9 0 0 1 12 0M0 10v.1" />,
  },
  rebooting: { icon: 'refresh', draw: (inks) => <Box {...inks} sign="M10 2A10 10 0 1 1 8-6M10-12v8H2" /> },
  shuttingDown: { icon: 'power', draw: (inks) => <Box {...inks} sign="M0-12V-1M8-6A10.5 10.5 0 1 1-8-6" /> },
  support: {
    icon: 'help',
    // The filled bubble comes first, and the one with the question mark covers its corner where
    // they overlap, from 92 to 130 across and from 92 to 114 down.
    draw: ({ accent, paper }) => (
      <>
        <Path
          d="M104 92h44a12 12 0 0 1 12 12v24a12 12 0 0 1-12 12v14l-17-14h-27a12 12 0 0 1-12-12v-24a12 12 0 0 1 12-12Z"
          fill={accent}
        />
        <Path
          d="M54 50h62a14 14 0 0 1 14 14v36a14 14 0 0 1-14 14H78l-20 17v-17h-4a14 14 0 0 1-14-14V64a14 14 0 0 1 14-14Z"
          fill={paper}
        />
        <Path d="M75 73a10 10 0 1 1 15 9c-3 2-5 3-5 7M85 99v.1" stroke={accent} strokeWidth={5} />
      </>
    ),
  },
  analytics: {
    icon: 'analytics',
    // The bars are strokes and not rectangles. All start at 130 and rise by 16, 32, 24 and 40; at
    // a width of 11 the round caps add 5.5 at both ends.
    draw: (inks) => (
      <>
        <Rect x={44} y={54} width={104} height={96} rx={14} fill={inks.paper} />
        <Path d="M66 130v-16M86 130V98M106 130v-24M126 130V90" stroke={inks.accent} strokeWidth={11} />
        <Badge {...inks} sign={CHECK} place="translate(146 58)" />
      </>
    ),
  },
  privacy: {
    icon: 'lock',
    // The shield is symmetrical about 100, where the badge sits too.
    draw: ({ accent, paper }) => (
      <>
        <Path d="M100 42c14 11 28 16 46 17v42c0 27-19 45-46 56-27-11-46-29-46-56V59c18-1 32-6 46-17Z" fill={paper} />
        <Badge accent={accent} paper={paper} sign={CHECK} place="translate(100 98)" />
      </>
    ),
  },
  pluggedIn: { icon: 'power', draw: (inks) => <Box {...inks} sign={FLASH} /> },
  onNetwork: {
    icon: 'network',
    // The cable is drawn first, so that the box hides its start at 88 140. It ends at 140 134, on
    // the lower edge of the router. Whoever moves one of the two must move that end of the cable
    // as well.
    draw: (inks) => (
      <>
        <Path d="M88 140c26 0 14 14 34 14s18-8 18-20" stroke={inks.accent} strokeWidth={4} />
        <Rect x={36} y={56} width={56} height={96} rx={13} fill={inks.paper} />
        <Path d="M48 136h16M79 136h1M120 108V84M160 108V84" />
        <Rect x={108} y={108} width={64} height={26} rx={8} fill={inks.paper} />
        <Path
          d="M120 121h.1M131 121h.1M142 121h.1M130 84a14 14 0 0 1 20 0M140 93v.1"
          stroke={inks.accent}
          strokeWidth={4}
        />
      </>
    ),
  },
  nearRouter: {
    icon: 'network',
    // The box ends at 68 and the router begins at 122. The double arrow runs from 78 to 112 and so
    // keeps 10 clear on both sides.
    draw: (inks) => (
      <>
        <Router {...inks} hasBox />
        <Path d="M78 134h34M85 127l-7 7 7 7M105 127l7 7-7 7" stroke={inks.accent} strokeWidth={4} />
      </>
    ),
  },
  inSight: {
    icon: 'network',
    // Three arcs open towards the router and grow towards the box. Their radii are 14, 27 and 40,
    // and all are centred on 114 down, so a further one would continue in steps of 13.
    draw: (inks) => (
      <>
        <Router {...inks} hasBox />
        <Path
          d="M112 104a14 14 0 0 0 0 20M101 96a27 27 0 0 0 0 36M90 88a40 40 0 0 0 0 52"
          stroke={inks.accent}
          strokeWidth={4}
        />
        <Badge {...inks} sign={CHECK} place="translate(104 54) scale(0.8)" />
      </>
    ),
  },
  busyRouter: {
    icon: 'network',
    // Without `hasBox` the left side is free for a screen that plays a film. It reaches to 110 and
    // stays clear of the router at 122.
    draw: (inks) => (
      <>
        <Router {...inks} />
        <Rect x={26} y={78} width={84} height={58} rx={8} fill={inks.paper} />
        <Path d="M68 136v14M52 150h32" />
        <Path d="M60 95v24l20-12Z" fill={inks.accent} stroke={inks.accent} />
        <Badge {...inks} sign="M0-10V10M-8 2 0 10 8 2" place="translate(110 66) scale(0.9)" />
      </>
    ),
  },
  resetButton: {
    icon: 'refresh',
    // The wire comes last, to lie over the box. Its tip at 88 is inside the ring, which reaches to
    // 92, and stops short of the hole, which ends at 84.
    draw: (inks) => (
      <>
        <Rect x={46} y={46} width={68} height={108} rx={14} fill={inks.paper} />
        <Path d="M64 62h32M64 70h32M64 78h32M62 128h16v13H62ZM94 135a4 4 0 1 0 0-.1" />
        <Circle cx={80} cy={103} r={12} fill={inks.accent} fillOpacity={0.2} stroke="none" />
        <Circle cx={80} cy={103} r={4} fill={inks.accent} />
        <Path d="M88 103h66a9 9 0 0 1 0 18h-24a5.5 5.5 0 0 1 0-11h22" stroke={inks.accent} strokeWidth={3} />
      </>
    ),
  },
  notifications: {
    icon: 'bell',
    // The small stroke beneath the bell is its clapper, 2 wide before the round caps are added.
    draw: (inks) => <Phone {...inks} sign="M-10 6H10L7 2v-6a7 7 0 0 0-14 0v6ZM-1 12h2" />,
  },
  photoAccess: { icon: 'photos', draw: (inks) => <Photos {...inks} sign={CHECK} /> },
  photosLocked: { icon: 'lock', draw: (inks) => <Photos {...inks} sign={LOCK} /> },
  fastBackup: { icon: 'photos', draw: (inks) => <Photos {...inks} sign="M-9-8-1 0-9 8M2-8 10 0 2 8" /> },
  cellular: { icon: 'network', draw: (inks) => <Phone {...inks} sign="M-10 9V6M-3.5 9V1M3 9V-4M9.5 9V-9" /> },
  charging: { icon: 'power', draw: (inks) => <Phone {...inks} sign={FLASH} /> },
  appOpen: { icon: 'photos', draw: (inks) => <Phone {...inks} sign="M0 10V-10M-8-2 0-10 8-2" /> },
  location: { icon: 'network', draw: (inks) => <Phone {...inks} sign="M-11 0 9-9 0 11V0Z" /> },
  invite: { icon: 'person', draw: (inks) => <Card {...inks} sign="M-9 0H9M0-9V9" /> },
  error: { icon: 'error', draw: (inks) => <Cloud {...inks} sign={ALERT} /> },
  awaitingApproval: {
    icon: 'lock',
    // This, `approved` and `denied` share the cloud and differ by sign alone, so the picture stays
    // put when one replaces another.
    draw: (inks) => <Cloud {...inks} sign={LOCK} />,
  },
  approved: { icon: 'done', draw: (inks) => <Cloud {...inks} sign={CHECK} /> },
  denied: { icon: 'close', draw: (inks) => <Cloud {...inks} sign={CROSS} /> },
  offline: {
    icon: 'offline',
    // Repeats the outline and the badge's place from `Phone`, which can't be used here because it
    // puts a photo on the screen. A change to the shape of one has to be made in the other.
    draw: (inks) => (
      <>
        <Rect x={66} y={40} width={64} height={118} rx={13} fill={inks.paper} />
        <Path d="M91 51h14M90 147h16" />
        <Path d="M79 97a27 27 0 0 1 38 0M88 106a14 14 0 0 1 20 0M98 116v.1" stroke={inks.accent} strokeWidth={4} />
        <Badge {...inks} sign={CROSS} place="translate(134 60)" />
      </>
    ),
  },
} satisfies Record<string, { readonly icon: IconName; readonly draw: (inks: Inks) => ReactNode }>;

/**
 * `satisfies` checks the entries but keeps their exact names, so this type follows the table, and
 * a misspelt name fails to compile.
 */
export type IllustrationName = keyof typeof PICTURES;

/** Black and white make no friendly picture, so those two themes borrow the edition's colour. */
export function useDrawingColor() {
  const themeName = useThemeName();
  // Any other theme's name is used as a key of `colors`, so a new theme needs a colour under its
  // own name there.
  return themeName === 'black' || themeName === 'dark' ? colors.default : colors[themeName];
}

/** A picture for a screen that has nothing to show, in the colours of the theme. It says nothing to a screen reader. */
export function Illustration({ name, size }: { readonly name: IllustrationName; readonly size: number }) {
  // All hooks are called before the early return below, so that their order is the same whichever
  // way the function ends.
  const { bgClr, tintClr } = useTheme();
  const accent = useDrawingColor();
  const { icon, draw } = PICTURES[name];
  if (IS_PVO) return <Icon name={icon} size={size} style={tintClr.quaternary} />;

  // The view box fixes the square of 200 and `size` only scales it: at a size of 100 a line of 2.5
  // comes out 1.25 wide. The first group is the backdrop, a pale disc with three dots and a
  // shadow. The second sets what shapes inherit, so one without a `fill` is an outline that shows
  // what is behind it.
  return (
    <Svg width={size} height={size} viewBox="0 0 200 200" aria-hidden>
      <G fill={accent}>
        <Circle cx={100} cy={100} r={88} opacity={0.12} />
        <Circle cx={22} cy={44} r={5} opacity={0.35} />
        <Circle cx={186} cy={146} r={4} opacity={0.35} />
        <Circle cx={172} cy={30} r={2.5} opacity={0.6} />
        <Ellipse cx={100} cy={168} rx={40} ry={4} opacity={0.2} />
      </G>
      <G
        fill="none"
        stroke={tintClr.secondary.tintColor}
        strokeWidth={2.5}
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        {draw({ accent, paper: bgClr.secondary.backgroundColor })}
      </G>
    </Svg>
  );
}
