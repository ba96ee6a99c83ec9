/*
 * Draws the slider as a browser's range input, with its track painted as the input's background. A
 * drag lies between hold and release, while steps by key come without a hold, so the timer in
 * useMove ends them.
 */
import { SLIDER, type SliderProps } from './types';
import { useMove } from './useMove';

const THUMB = `appearance: none; width: 14px; height: 14px; border: 0; border-radius: 7px; background: ${SLIDER.filled}`;
/**
 * A browser drops a whole rule if it does not know its selector, so each engine gets its own.
 */
const RULES = `.slider::-webkit-slider-thumb { ${THUMB} } .slider::-moz-range-thumb { ${THUMB} }`;

export function Slider({ label, value, valueText, maximum, secondValue = 0, ...told }: SliderProps) {
  const { hold, change, release } = useMove(told);

  const upTo = (end: number, color: string) =>
    `linear-gradient(${color}, ${color}) left / ${Math.min(100, (100 * end) / maximum)}% ${SLIDER.track}px no-repeat`;
  // The first layer lies on top. A value of 30 out of 120 fills 25% of the width.
  const background = [upTo(value, SLIDER.filled), upTo(secondValue, SLIDER.empty), upTo(maximum, SLIDER.empty)].join();

  // Release gets no event, which it would take for the value reached.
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
        onChange={({ target }) => change(target.valueAsNumber)}
        onPointerDown={hold}
        onPointerUp={() => release()}
        onPointerCancel={() => release()}
        style={{ appearance: 'none', width: '100%', height: SLIDER.height, margin: 0, cursor: 'pointer', background }}
      />
    </>
  );
}
