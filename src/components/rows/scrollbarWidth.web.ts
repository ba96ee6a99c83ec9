let measured: number | undefined;

function measure() {
  const probe = document.createElement('div');
  // With the gutter that lists keep, which is there even where scrollbars are hidden.
  probe.style.cssText =
    'position: absolute; width: 100px; overflow-y: scroll; scrollbar-gutter: stable; visibility: hidden';
  document.body.append(probe);
  const width = probe.offsetWidth - probe.clientWidth;
  probe.remove();
  return width;
}

export function scrollbarWidth() {
  measured ??= measure();
  return measured;
}
