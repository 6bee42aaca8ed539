import type { Lifetime } from '#lib/lifetime.ts';
import { showInLanguage } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';

/** Fills a window, and anew after each change of the language. */
export function fillWindow(
  { id, body, life }: WindowRecord,
  title: () => string,
  contentOf: (life: Lifetime) => HTMLElement,
): void {
  let filled = life.child();
  showInLanguage(life, () => {
    filled.end();
    filled = life.child();
    winManager.setTitle(id, title());
    body.replaceChildren(contentOf(filled));
  });
}
