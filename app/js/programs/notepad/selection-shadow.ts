import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#shell/controls/make.ts';

const lineHeight = 16;
const wholeLines = (height: number) => Math.floor(height / lineHeight) * lineHeight;

/**
 * Browsers show the selection of a text field only while it has the focus. What the Find dialog has found must be seen
 * from there too, so the same text is laid over the field, invisible but for its selected part. Call the answer after the
 * selection was changed from outside: it also brings it into view, which browsers do only while the user types.
 */
export function castSelection(area: HTMLTextAreaElement, life: Lifetime): () => void {
  const text = make('div', 'selection-shadow-text');
  const shadow = make('div', 'selection-shadow', text);
  area.after(shadow);

  const mark = make('mark');
  const cast = () => {
    const { value, selectionStart: start, selectionEnd: end } = area;
    const lineEnd = value.indexOf('\n', end);
    const rest = value.slice(end, lineEnd === -1 ? undefined : lineEnd); // It may push the last word to the next line.
    mark.textContent = value.slice(start, end);
    text.replaceChildren(value.slice(0, start), mark, rest);
    text.style.width = `${area.clientWidth}px`;
    shadow.style.width = `${area.clientWidth}px`;
    shadow.style.height = `${area.clientHeight}px`;
    scroll();
  };
  const follow = () => {
    shadow.hidden = document.activeElement === area || area.selectionStart === area.selectionEnd;
    if (shadow.hidden) text.replaceChildren();
    else cast();
  };
  const reveal = () => {
    shadow.hidden = false;
    cast();
    const [found, all] = [mark.getBoundingClientRect(), text.getBoundingClientRect()];
    const [left, top] = [found.left - all.left, found.top - all.top];
    const isBeside = (start: number, size: number, from: number, room: number) =>
      start < from || start + size > from + room;
    if (isBeside(top, found.height, area.scrollTop, area.clientHeight)) {
      area.scrollTop = wholeLines(top - area.clientHeight / 3);
    }
    if (isBeside(left, found.width, area.scrollLeft, area.clientWidth)) area.scrollLeft = left - area.clientWidth / 2;
    follow();
  };
  const scroll = () => {
    text.style.translate = `${-area.scrollLeft}px ${-area.scrollTop}px`;
  };
  const { signal } = life;
  area.addEventListener('focus', follow, { signal });
  area.addEventListener('blur', follow, { signal });
  area.addEventListener('scroll', scroll, { signal });
  const size = new ResizeObserver(follow);
  size.observe(area);
  life.onEnd(() => size.disconnect());
  return reveal;
}
