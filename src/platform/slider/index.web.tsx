import { type ChangeEvent, useEffect, useRef } from 'react';
import { SLIDER, type SliderProps } from './types';

/** Keys have no moment of letting go, so a row of presses counts as one move that ends this long after the last. */
const KEYS_SETTLE = 400;

const THUMB = `appearance: none; width: 14px; height: 14px; border: 0; border-radius: 7px; background: ${SLIDER.filled}`;
const RULES = `.slider::-webkit-slider-thumb { ${THUMB} } .slider::-moz-range-thumb { ${THUMB} }`;

export function Slider({ label, value, valueText, maximum, secondValue = 0, onChange, onRelease }: SliderProps) {
  const move = useRef<{ isHeld?: boolean; value?: number; timer?: ReturnType<typeof setTimeout> }>({}).current;
  useEffect(() => () => clearTimeout(move.timer), [move]);

  function release() {
    const reached = move.value;
    Object.assign(move, { isHeld: false, value: undefined });
    if (reached !== undefined) onRelease(reached);
  }

  function change({ target }: ChangeEvent<HTMLInputElement>) {
    move.value = target.valueAsNumber;
    onChange(move.value);
    clearTimeout(move.timer);
    if (!move.isHeld) move.timer = setTimeout(release, KEYS_SETTLE);
  }

  const upTo = (end: number, color: string) =>
    `linear-gradient(${color}, ${color}) left / ${Math.min(100, (100 * end) / maximum)}% ${SLIDER.track}px no-repeat`;
  const background = [upTo(value, SLIDER.filled), upTo(secondValue, SLIDER.empty), upTo(maximum, SLIDER.empty)].join();

  return (
    <>
      <style href="slider" precedence="low">
        {RULES}
      </style>
      <input
        type="range"
        className="slider"
        aria-label={label}
        aria-valuetext={valueText}
        max={maximum}
        value={value}
        onChange={change}
        onPointerDown={() => Object.assign(move, { isHeld: true })}
        onPointerUp={release}
        onPointerCancel={release}
        style={{ appearance: 'none', width: '100%', height: SLIDER.height, margin: 0, cursor: 'pointer', background }}
      />
    </>
  );
}
