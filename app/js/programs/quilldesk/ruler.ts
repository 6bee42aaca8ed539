import { make } from '#shell/controls/make.ts';

export const pixelsPerCentimetre = 96 / 2.54;
export const writingWidth = Math.round(16.5 * pixelsPerCentimetre);
const lastCentimetre = 16;

/** The marks that set the indents of a paragraph. */
export const indents = ['first', 'left', 'right'] as const;
export type Indent = (typeof indents)[number];

/** Draws a mark every quarter of a centimetre, the white writing area and its three indents. */
export function buildRuler(scale: HTMLElement): void {
  const marks = Array.from({ length: lastCentimetre * 4 + 1 }, (_, quarter) => {
    const isNumber = quarter % 4 === 0;
    const kind = isNumber ? 'number' : quarter % 2 === 0 ? 'half' : 'quarter';
    const mark = make('span', `ruler-${kind}`, isNumber && quarter > 0 ? String(quarter / 4) : '');
    mark.style.left = `${Math.round((quarter * pixelsPerCentimetre) / 4)}px`;
    return mark;
  });
  const area = make('div', 'ruler-area');
  area.style.width = `${writingWidth}px`;
  const markers = indents.map((indent) => {
    const marker = make('span', `ruler-indent is-${indent}`);
    marker.dataset.indent = indent;
    marker.style.left = `${indent === 'right' ? writingWidth : 0}px`;
    return marker;
  });
  scale.replaceChildren(area, ...marks, ...markers);
}
