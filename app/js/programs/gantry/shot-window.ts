/*
 * Opens a small window that leads through the screenshots of one game. The number of the picture
 * on show lives in a single variable, and the buttons, the arrow keys and a change of language all
 * go through the same drawing function, which keeps that number in range. The list of captions
 * decides how many pictures there are.
 */
import './gantry.css';
import { translatedButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { gameOf, titleOf } from './store.ts';
import './texts.ts';

/** Screenshot n of a game, counted from 1. */
export const shotAddress = (id: string, n: number): string => `content/gantry/${id}-${n}.jpg`;

export function openShot(id: string, n: number): void {
  // The window's id is fixed, so one that is still open makes way first and the new shot takes its
  // place.
  winManager.closeWindow('gantry_shot');
  const captions = gameOf(id).shots ?? [];
  const viewer = winManager.createWindow({ id: 'gantry_shot', icon: 'gantry', width: 500, height: 440 });
  const image = make('img');
  const caption = make('div');
  const previous = translatedButton('btn.back', () => renderScreenshot(shown - 1), viewer.life);
  const next = translatedButton('btn.next', () => renderScreenshot(shown + 1), viewer.life);
  const buttons = make(
    'div',
    'dialog-buttons',
    previous,
    next,
    translatedButton('btn.close', () => winManager.closeWindow(viewer.id), viewer.life),
  );
  const root = make('div', 'gantry-shot', make('div', '', image), caption, buttons);
  root.tabIndex = -1;
  viewer.body.append(root);
  root.addEventListener('keydown', ({ key }) => {
    if (key === 'ArrowLeft') renderScreenshot(shown - 1);
    if (key === 'ArrowRight') renderScreenshot(shown + 1);
    if (key === 'Escape') winManager.closeWindow(viewer.id);
  });

  let shown = n;
  const renderScreenshot = (wanted: number) => {
    // With three captions a wish for 4 stays at 3 and a wish for 0 becomes 1, so a held arrow key
    // stops at either end.
    shown = Math.min(captions.length, Math.max(1, wanted));
    image.src = shotAddress(id, shown);
    caption.textContent = inLanguage(captions[shown - 1] ?? ['', '']);
    previous.disabled = shown <= 1;
    next.disabled = shown >= captions.length;
    winManager.setTitle(viewer.id, t('gantry.shot', titleOf(id), shown, captions.length));
    const focused = document.activeElement;
    // A button that was just disabled at the first or last picture no longer serves the keyboard,
    // so the focus then goes back to the root.
    const isOnControl = focused instanceof HTMLButtonElement && buttons.contains(focused) && !focused.disabled;
    if (!isOnControl) root.focus(); // The arrows are heard there.
  };
  showInLanguage(viewer.life, () => renderScreenshot(shown));
}
