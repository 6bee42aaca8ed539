import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from '../../shell/controls/make.ts';

/**
 * Browsers show the selection of a text field only while it has the focus. What the Find dialog has found must be seen
 * from there too, so the same text is laid over the field, invisible but for its selected part. Call the answer after the
 * selection was changed from outside.
 */
export function castSelection(area: HTMLTextAreaElement, life: Lifetime): () => void {
  const text = make('div', 'selection-shadow-text');
  const shadow = make('div', 'selection-shadow', text);
  area.after(shadow);

  const follow = () => {
    shadow.hidden = document.activeElement === area || area.selectionStart === area.selectionEnd;
    if (shadow.hidden) {
      text.replaceChildren();
      return;
    }
    const { value, selectionStart: start, selectionEnd: end } = area;
    const lineEnd = value.indexOf('\n', end);
    const rest = value.slice(end, lineEnd === -1 ? undefined : lineEnd); // It may push the last word to the next line.
    text.replaceChildren(value.slice(0, start), make('mark', '', value.slice(start, end)), rest);
    text.style.width = `${area.clientWidth}px`;
    shadow.style.width = `${area.clientWidth}px`;
    shadow.style.height = `${area.clientHeight}px`;
    scroll();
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
  return follow;
}
