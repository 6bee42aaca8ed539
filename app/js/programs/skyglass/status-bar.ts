/*
 * Builds the strip under the page that tells which host is being fetched and how far along it
 * seems. Calling show with an address starts a timer, and calling it with undefined ends the
 * loading. The url field doubles as the sign that something is loading, which the window's Stop
 * button reads.
 */
import { createProgress } from '#shell/controls/create-progress.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { hostOf } from './addresses.ts';

/** Says what goes on; the bar fills ever slower, for nobody knows how long a page takes. */
export function createStatusBar(life: WindowRecord['life']) {
  const text = make('span', 'status-pane sg6-status');
  const progress = createProgress({ width: 130 });
  const element = make('div', 'status-bar', text, make('span', 'status-pane sg6-progress', progress.element));
  let begun = 0;
  let cancel = () => {};
  const status = {
    element,
    text,
    url: undefined as string | undefined,
    show(url: string | undefined) {
      const wasLoading = status.url !== undefined;
      status.url = url;
      // The old timer goes first, or two of them would write to the same bar.
      cancel();
      progress.value = 0;
      progress.element.hidden = !url;
      if (!url) {
        // Only the end of a loading, or a still empty pane, gets the closing text; other messages
        // are left standing.
        if (wasLoading || !text.textContent) text.textContent = t('skyglass.done');
        return;
      }
      begun = performance.now();
      text.textContent = t('skyglass.connecting', hostOf(url) || url);
      cancel = life.every(200, () => {
        const seconds = (performance.now() - begun) / 1000;
        // After 4 seconds this gives 0.63 and after 8 seconds 0.86; it nears 1 but the page's
        // arrival is what ends it.
        progress.value = 1 - Math.exp(-seconds / 4);
        if (seconds > 1) text.textContent = t('skyglass.rebuilding', hostOf(url) || url);
      });
    },
  };
  status.show(undefined);
  return status;
}
