import type { ColorDepth } from './settings.ts';

/**
 * What a channel becomes, for equal parts of its range. The machine's own greys (0, 128, 192, 255) stay as they are, so
 * only pictures and runs of colour turn into dots.
 */
const levels: Partial<Record<ColorDepth, readonly number[]>> = {
  '4bit': [0, 0, 128, 128, 128, 192, 192, 255],
  '8bit': [0, 0, 64, 64, 64, 128, 128, 128, 128, 192, 192, 192, 192, 255, 255],
  '16bit': Array.from({ length: 32 }, (_, step) => (step * 255) / 31),
};

/** How far the dots reach, as a share of the whole range. */
const spread: Partial<Record<ColorDepth, number>> = { '4bit': 0.2, '8bit': 0.11, '16bit': 0.03 };

const order = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];

/** A filter for the whole screen that leaves only the colours of this depth; nothing for the full one. */
function colourFilter(depth: ColorDepth): string {
  const table = levels[depth];
  if (!table) return '';
  const dots = order.map((rank, index) => {
    const grey = Math.round((rank / 15) * 255);
    const place = `x="${index % 4}" y="${Math.floor(index / 4)}" width="1" height="1"`;
    return `<feFlood flood-color="rgb(${grey} ${grey} ${grey})" ${place} result="d${index}"/>`;
  });
  const nodes = order.map((_, index) => `<feMergeNode in="d${index}"/>`).join('');
  const values = table.map((level) => (level / 255).toFixed(4)).join(' ');
  const reach = spread[depth] ?? 0;
  return `<filter id="fx-colour-depth" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">
    ${dots.join('')}<feMerge x="0" y="0" width="4" height="4" result="dots">${nodes}</feMerge>
    <feTile in="dots" result="board"/>
    <feComposite in="SourceGraphic" in2="board" operator="arithmetic" k1="0" k2="1" k3="${reach}" k4="${-reach / 2}"/>
    <feComponentTransfer>${['R', 'G', 'B']
      .map((channel) => `<feFunc${channel} type="discrete" tableValues="${values}"/>`)
      .join('')}</feComponentTransfer>
  </filter>`;
}

export function applyColourDepth(depth: ColorDepth): void {
  const markup = colourFilter(depth);
  document.getElementById('colour-depth')?.remove();
  document.documentElement.style.filter = markup ? 'url("#fx-colour-depth")' : '';
  if (!markup) return;
  document.body.insertAdjacentHTML(
    'beforeend',
    `<svg id="colour-depth" width="0" height="0" aria-hidden="true">${markup}</svg>`,
  );
}
