/*
 * Moves the assistant away from the text being typed or from an active dialog. stepAside collects
 * the rectangles in use, freePlace compares a few fixed spots by the area they would cover, and
 * the figure moves only if a spot is strictly better than where it stands.
 */
import { winManager } from '../../shell/windows.ts';
import type { AppPinnet } from './pinnet.ts';

type Box = Pick<DOMRect, 'left' | 'top' | 'right' | 'bottom'>;

const margin = 20;

/**
 * Without the two clamps at 0, boxes apart on both axes would multiply two negative lengths into a
 * positive area.
 */
export const overlap = (a: Box, b: Box): number =>
  Math.max(0, Math.min(a.right, b.right) - Math.max(a.left, b.left)) *
  Math.max(0, Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top));

/** The line somebody writes in, or the dialog that waits for an answer. */
function placeOfWork(): Box | undefined {
  const active = document.activeElement;
  if (active instanceof HTMLTextAreaElement || active instanceof HTMLInputElement) {
    const box = active.getBoundingClientRect();
    // A text area 200 pixels or taller is no obstacle, while an input counts at any height.
    return active instanceof HTMLInputElement || box.height < 200 ? box : undefined;
  }
  if (active instanceof HTMLElement && active.isContentEditable) {
    const selection = getSelection();
    const caret = selection?.rangeCount ? selection.getRangeAt(0).getBoundingClientRect() : undefined;
    return caret && { left: caret.left - 40, right: caret.right + 80, top: caret.top - 10, bottom: caret.bottom + 30 };
  }
  return undefined;
}

function waitingDialog(): Box | undefined {
  const active = winManager.windows.get(winManager.activeWindowId ?? '');
  return active?.options.isDialog ? active.element.getBoundingClientRect() : undefined;
}

/** The corner in which the figure covers least of what is being used; none when it is not in the way. */
export function freePlace(figure: DOMRect, used: readonly Box[], width: number, height: number) {
  const covers = (x: number, y: number) => {
    const box = { left: x, top: y, right: x + figure.width, bottom: y + figure.height };
    return used.reduce((sum, other) => sum + overlap(box, other), 0);
  };
  if (!covers(figure.left, figure.top)) return undefined;
  const right = width - figure.width - margin;
  // With a window 600 high and a figure of 100, this gives 600 - 28 - 100 - 12 = 460.
  const bottom = height - 28 - figure.height - 12;
  const places = [
    [right, bottom],
    [right, margin],
    [right, (bottom + margin) / 2],
    [100, bottom],
    [width / 2, bottom],
    [100, margin],
  ] as const;
  // The strict comparison keeps the earlier place on a tie, so the list is in order of preference.
  const [x, y] = places.reduce((best, place) => (covers(place[0], place[1]) < covers(best[0], best[1]) ? place : best));
  return covers(x, y) < covers(figure.left, figure.top) ? { x, y } : undefined;
}

/** Whoever works must not have to look past a paperclip. */
export function stepAside(pinnet: AppPinnet): void {
  if (!pinnet.visible || pinnet.isDragging || pinnet.idleSeconds > 1 || pinnet.balloonOpen) return;
  if (pinnet.opt('moveAway') === false) return;
  const used = [placeOfWork(), waitingDialog()].filter((box) => box !== undefined);
  if (!used.length) return;
  const place = freePlace(pinnet.charEl.getBoundingClientRect(), used, innerWidth, innerHeight);
  if (place) pinnet.moveTo(place.x, place.y);
}
