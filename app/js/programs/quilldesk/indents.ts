/*
 * Ties the markers on the ruler to the margins and first-line indent of paragraphs, in both
 * directions. `connectRuler` returns `show`, which the caller runs to place the markers for the
 * current paragraph; a drag goes the other way, through `setIndent` to `page.setIndent`. Distances
 * are read in pixels from computed styles, handled in centimetres and written back as `cm`.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { setTip } from '#shell/controls/make.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import type { Page } from './page.ts';
import { type Indent, indents, pixelsPerCentimetre, writingWidth } from './ruler.ts';

/** The distances of a paragraph, in centimetres. */
interface Distances {
  left: number;
  right: number;
  /** Of the first line, from the left indent on. */
  first: number;
}

const tips: Record<Indent, string> = {
  first: 'quilldesk.firstLine',
  left: 'quilldesk.leftIndent',
  right: 'quilldesk.rightIndent',
};

/**
 * A length that is no number, such as `auto`, counts as 0.
 */
const toCentimetres = (length: string) => (Number.parseFloat(length) || 0) / pixelsPerCentimetre;
/**
 * Snaps to quarters of a centimetre: 1.3 * 4 = 5.2 rounds to 5, which gives 1.25.
 */
const toQuarter = (centimetres: number) => Math.round(centimetres * 4) / 4;

function distancesOf(paragraph: HTMLElement | undefined): Distances {
  if (!paragraph) return { left: 0, right: 0, first: 0 };
  const { marginLeft, marginRight, textIndent } = getComputedStyle(paragraph);
  return { left: toCentimetres(marginLeft), right: toCentimetres(marginRight), first: toCentimetres(textIndent) };
}

/** Lets the indents of the selected paragraphs be dragged on the ruler. The answer shows those of the caret. */
export function connectRuler(scale: HTMLElement, page: Page, life: Lifetime): () => void {
  const markerOf = (indent: Indent) => scale.querySelector<HTMLElement>(`.is-${indent}`);
  const show = () => {
    const { left, right, first } = distancesOf(page.paragraph);
    const whole = writingWidth / pixelsPerCentimetre;
    // Places are measured from the left edge. With left 2 and first -1, the first-line marker
    // stands at 1.
    const places: Record<Indent, number> = { left, first: left + first, right: whole - right };
    for (const indent of indents) {
      const marker = markerOf(indent);
      if (marker) marker.style.left = `${Math.round(places[indent] * pixelsPerCentimetre)}px`;
    }
  };

  const { signal } = life;
  scale.addEventListener('mousedown', (event) => event.preventDefault(), { signal }); // The page keeps the focus.
  scale.addEventListener(
    'pointerdown',
    (press) => {
      const marker = (press.target as Element).closest<HTMLElement>('.ruler-indent');
      const indent = marker?.dataset.indent as Indent | undefined;
      if (!marker || !indent || press.button !== 0) return;
      // Brings back the selection of the page before its paragraph is measured.
      page.focus();
      marker.setPointerCapture(press.pointerId);
      // Measured once per drag. Every move adds the whole distance since the press, so rounding
      // does not pile up.
      const start = distancesOf(page.paragraph);
      const drag = life.child();
      const move = ({ clientX }: PointerEvent) =>
        setIndent(page, indent, start, (clientX - press.clientX) / pixelsPerCentimetre);
      marker.addEventListener('pointermove', move, { signal: drag.signal });
      marker.addEventListener('lostpointercapture', () => drag.end(), { signal: drag.signal });
    },
    { signal },
  );
  showInLanguage(life, () => {
    for (const indent of indents) setTip(markerOf(indent)!, t(tips[indent]));
  });
  return show;
}

/** The first line keeps its place when the left indent moves. */
function setIndent(page: Page, indent: Indent, start: Distances, moved: number): void {
  // Limits a place to 0 to 12 cm after rounding: 12.6 becomes 12.
  const within = (wanted: number) => Math.min(12, Math.max(0, toQuarter(wanted)));
  // Zero becomes an empty string, which removes the inline property.
  const length = (centimetres: number) => (centimetres ? `${centimetres}cm` : '');
  page.setIndent((style) => {
    // Dragging to the right makes this indent smaller: 2 moved by 0.5 gives 1.5.
    if (indent === 'right') style.marginRight = length(within(start.right - moved));
    else if (indent === 'first')
      style.textIndent = length(within(start.left + start.first + moved) - toQuarter(start.left));
    else {
      // With left 2, first 1 and a move of 2, the margin becomes 4 and the text indent 3 - 4 = -1,
      // so the first line still begins at 3.
      const left = within(start.left + moved);
      style.marginLeft = length(left);
      style.textIndent = length(toQuarter(start.left + start.first) - left);
    }
  });
}
