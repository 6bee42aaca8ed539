/*
 * Builds the screen saver page: a small monitor with a live preview, the choice of saver, its
 * delay and a row for energy settings. The select and the spin box hand their values to the shared
 * draft, and followers of the draft bring controls and monitor into line. A running preview has a
 * child lifetime of its own, so it can be replaced while the page stays open.
 */
import type { Lifetime } from '../../../lib/lifetime.ts';
import { createSelect } from '../../controls/create-select.ts';
import { createSpin } from '../../controls/create-spin.ts';
import { group, pushButton } from '../../controls/form.ts';
import { make } from '../../controls/make.ts';
import { inLanguage, t } from '../../texts.ts';
import type { Draft } from '../draft.ts';
import { createMonitor, screenHeight, screenWidth } from '../monitor.ts';

export function saverPage(draft: Draft, life: Lifetime): HTMLElement {
  const monitor = createMonitor();
  const downloaded = window.appDialogs.getDownloadedScreensavers();
  // Savers from the web are listed only when their id is among the downloaded ones. Without
  // `appScreensaver` the list is empty and 'none' is the one item left.
  const savers = (window.appScreensaver?.savers ?? []).filter(({ id, fromWeb }) => !fromWeb || downloaded.includes(id));
  const choice = createSelect(
    {
      items: [
        { value: 'none', label: t('disp.none') },
        ...savers.map(({ id, title }) => ({ value: id, label: inLanguage(title) })),
      ],
      value: draft.working.screensaverMode,
      width: 150,
      name: t('disp.saver'),
      onChange: (screensaverMode) => draft.change({ screensaverMode }),
    },
    life,
  );
  const minutes = createSpin(
    {
      value: draft.working.screensaverTimeout,
      min: 1,
      max: 60,
      width: 48,
      name: `${t('disp.wait')} ${t('disp.minutes')}`,
      onChange: (screensaverTimeout) => draft.change({ screensaverTimeout }),
    },
    life,
  );
  const preview = make('button', '', t('disp.preview'));
  // The saver ends at the first movement: it begins when the hand has left the mouse.
  preview.addEventListener('click', () =>
    life.after(400, () => window.appScreensaver?.start?.(draft.working.screensaverMode)),
  );
  const settings = pushButton(t('btn.settings'), () =>
    savers
      .find(({ id }) => id === draft.working.screensaverMode)
      ?.settings?.(() => {
        // The callback may come after the page has ended. It calls `showSaver` directly, since the
        // follower below skips a mode that has not changed.
        if (!life.ended) showSaver(draft.working.screensaverMode);
      }),
  );
  const energy = pushButton(t('btn.settings'), () => window.appCPanel?.openPowerProperties?.());

  // Empty at first, so that a stored mode such as 'pipes' counts as a change on the first run.
  let shown = '';
  let showing = life.child();
  const showSaver = (mode: string) => {
    // Ending the old lifetime first keeps a replaced preview from outliving its canvas.
    showing.end();
    showing = life.child();
    monitor.screen.replaceChildren();
    if (mode === 'none') return;
    const canvas = make('canvas');
    canvas.width = screenWidth;
    canvas.height = screenHeight;
    monitor.screen.append(canvas);
    window.appScreensaver?.preview?.(canvas, mode, showing);
  };
  draft.follow(life, () => {
    const { screensaverMode, screensaverTimeout } = draft.working;
    // Without this return, a change of the delay alone would start the preview afresh.
    if (screensaverMode === shown) return;
    shown = screensaverMode;
    choice.value = screensaverMode;
    minutes.value = screensaverTimeout;
    const isOff = screensaverMode === 'none';
    minutes.disabled = isOff;
    preview.disabled = isOff || !window.appScreensaver?.start;
    settings.disabled = !savers.find(({ id }) => id === screensaverMode)?.settings;
    showSaver(screensaverMode);
  });
  draft.follow(life, () => {
    // Reads `shown`, which the follower above sets, so that one has to run first.
    if (shown === 'none') monitor.showBackground(draft.working);
    else monitor.screen.style.background = '#000';
  });

  return make(
    'div',
    'sheet-page',
    monitor.element,
    group(
      t('disp.saver'),
      make('div', 'sheet-row', choice.element, settings, preview),
      make('div', 'sheet-row', make('label', '', t('disp.wait')), minutes.element, t('disp.minutes')),
    ),
    group(t('disp.energy'), make('div', 'sheet-row', make('p', '', t('disp.energyText')), energy)),
  );
}
