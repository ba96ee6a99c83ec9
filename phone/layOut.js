// Lays out what the app draws with React Native's own engine, whose rules no browser shows.
import { StyleSheet } from 'react-native';

/** Styles that are words, with what the engine calls their kind. */
const WORDS = {
  alignContent: 'ALIGN',
  alignItems: 'ALIGN',
  alignSelf: 'ALIGN',
  display: 'DISPLAY',
  flexDirection: 'FLEX_DIRECTION',
  flexWrap: 'WRAP',
  justifyContent: 'JUSTIFY',
  overflow: 'OVERFLOW',
  position: 'POSITION_TYPE',
};
const MEASURE = /^((min|max)?(width|height)|flex(Grow|Shrink|Basis)?|aspectRatio)$/i;
const ROOM = /^(margin|padding|border)(Top|Right|Bottom|Left|Horizontal|Vertical|)(Width)?$/;

const constant = (kind, word) => YOGA[`${kind}_${word.replace('-', '_').toUpperCase()}`];
const capital = (name) => name[0].toUpperCase() + name.slice(1);

function applyStyle(node, style) {
  for (const [name, value] of Object.entries(style)) {
    const [, room, side, isWidth] = ROOM.exec(name) ?? [];
    if (value === undefined || value === null) continue;
    if (name === 'position') node.setPositionType(constant(WORDS[name], value));
    else if (name in WORDS) node[`set${capital(name)}`](constant(WORDS[name], value));
    else if (MEASURE.test(name)) node[`set${capital(name)}`](value);
    else if (/^(top|right|bottom|left)$/.test(name)) node.setPosition(constant('EDGE', name), value);
    else if (/^(row|column)?gap$/i.test(name)) node.setGap(constant('GUTTER', name.slice(0, -3) || 'all'), value);
    else if (room && (room !== 'border' || isWidth))
      node[`set${capital(room)}`](constant('EDGE', side || 'all'), value);
  }
}

/** In shares of the font's size. Most letters are narrower, which stands for longer languages. */
const LETTER = 0.6;

/** React Native measures a text by its font. Here each letter is as wide as the next. */
export const widthOf = (text, { fontSize = 14 }) => text.length * LETTER * fontSize;

const measureBy = (style, text, mostLines) => (room) => {
  const { fontSize = 14, lineHeight = 1.2 * fontSize } = style;
  const width = widthOf(text, style);
  const lines = Math.ceil(width / (room || width)) || 1;
  return { width: Math.min(width, room || width), height: Math.min(lines, mostLines || lines) * lineHeight };
};

const textOf = (drawn) => (typeof drawn === 'object' ? (drawn.children ?? []).map(textOf).join('') : String(drawn));

/** The phone's own styles of what it scrolls. The stand-in gives it a content without any. */
function scrolled({ props: { horizontal, contentContainerStyle, style }, children }) {
  const flexDirection = horizontal ? 'row' : 'column';
  const content = children.at(-1);
  return {
    style: { flexGrow: 1, flexShrink: 1, flexDirection, ...StyleSheet.flatten(style), overflow: 'scroll' },
    children: [
      { ...content, props: { ...content.props, style: [horizontal && { flexDirection }, contentContainerStyle] } },
    ],
  };
}

const SIZES = { RCTSwitch: { width: 51, height: 31 }, AndroidSwitch: { width: 51, height: 31 } };

function build(drawn, config) {
  const { type, props } = drawn;
  const isScroller = type === 'RCTScrollView';
  const { style: given = props.style, children = drawn.children ?? [] } = isScroller ? scrolled(drawn) : {};
  const style = { ...SIZES[type], ...StyleSheet.flatten(given) };
  const node = YOGA.Node.create(config);
  applyStyle(node, style);
  const isText = /Text(Input)?$/.test(type);
  const text = isText ? textOf(drawn) || props.value || props.placeholder || '' : '';
  if (isText) node.setMeasureFunc(measureBy(style, text, props.numberOfLines));
  const inner = isText ? [] : children.filter((child) => child.type).map((child) => build(child, config));
  inner.forEach((child, at) => void node.insertChild(child.node, at));
  return { node, props, style, text, isScroller, inner };
}

/** Gives each view with its place in the one around it, on a window of this size. `room` is the width that a text has. */
export function layOut(drawn, size) {
  const config = YOGA.Config.create();
  config.setErrata(YOGA.ERRATA_ALL); // as React Native has it
  const root = build(drawn, config);
  root.node.calculateLayout(size.width, size.height);
  const place = ({ node, inner, ...view }) => {
    const { left, top, width, height } = node.getComputedLayout();
    const room = width - node.getComputedPadding(YOGA.EDGE_LEFT) - node.getComputedPadding(YOGA.EDGE_RIGHT);
    return { ...view, left, top, width, height, room, inner: inner.map(place) };
  };
  const views = place(root);
  root.node.freeRecursive();
  config.free();
  return views;
}
