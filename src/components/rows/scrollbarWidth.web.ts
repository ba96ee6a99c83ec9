/**
 * Measures once how much a forced scrollbar takes from a hidden 100 px box, and keeps the answer,
 * even 0.
 */
let measured: number | undefined;

function measure() {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; width: 100px; overflow-y: scroll; visibility: hidden';
  document.body.append(probe);
  const width = probe.offsetWidth - probe.clientWidth;
  probe.remove();
  return width;
}

export function scrollbarWidth() {
  measured ??= measure();
  return measured;
}
