/*
 * Fills the screen with a closing message and one button, and hands control back through
 * `switchOn`. A single `Lifetime` holds it together: both labels are given it, the clearing of the
 * screen hangs on it, and the click ends it.
 */
import { Lifetime } from '../../lib/lifetime.ts';
import { make, showLabel } from '../controls/make.ts';
import { addTexts, t } from '../texts.ts';

addTexts({
  'shutdown.safe': ['Теперь питание компьютера\nможно отключить.', 'It is now safe\nto switch off the computer.'],
  'shutdown.switchOn': ['Питание', 'Power'],
  'shutdown.switchOnTip': ['Включить компьютер снова', 'Switch the computer on again'],
});

/** The last screen, with the switch of the case below it. The switch, Enter or Space start the machine again. */
export function showPowerOff(screen: HTMLElement, switchOn: () => void): void {
  const life = new Lifetime();
  const text = make('div', 'power-off-text');
  const button = make('button', 'power-switch');
  const label = make('span', 'power-label');
  showLabel(text, () => t('shutdown.safe'), life);
  showLabel(label, () => t('shutdown.switchOn'), life);
  button.title = t('shutdown.switchOnTip');
  button.addEventListener('click', () => {
    window.soundSys?.playClick();
    // Ending comes before `switchOn`, so that the clearing below can't wipe what the callback may
    // draw on the same screen.
    life.end();
    switchOn();
  });
  screen.replaceChildren(text, make('div', 'power-panel', make('i', 'power-light'), button, label));
  screen.classList.add('active');
  life.onEnd(() => {
    screen.classList.remove('active');
    screen.replaceChildren();
  });
  // Only an element that already stands in the document takes the focus.
  button.focus();
}
