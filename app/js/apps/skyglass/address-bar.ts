/*
 * Builds the address row: a label, a field with a drop-down of recent addresses, and a button.
 * Typed text is normalized and followed, while a chosen address is navigated to directly.
 * Listeners and the list are tied to the given lifetime.
 */
import { openDropList } from '../../shell/controls/drop-list.ts';
import { make, showLabel } from '../../shell/controls/make.ts';
import { t } from '../../shell/texts.ts';
import type { WindowRecord } from '../../shell/windows.ts';
import type { AppSkyglass } from './browser.ts';
import type { Commands } from './commands.ts';
import { visits } from './places.ts';

/** Where one is; another address is typed, or chosen from the last ones. */
export function createAddressBar(browser: AppSkyglass, { follow }: Commands, life: WindowRecord['life']) {
  const { signal } = life;
  const input = make('input', 'field');
  input.spellcheck = false;
  const dropButton = make('span', 'drop-button', make('span', 'mark mark-down'));
  const combo = make('span', 'combo', input, dropButton);
  const label = make('span');
  const goButton = make('button', 'tool-button');
  goButton.type = 'button';
  showLabel(label, () => t('skyglass.address'), life);
  showLabel(goButton, () => t('skyglass.goTo'), life);
  const go = () => {
    follow(browser.normalize(input.value));
    browser.frame?.focus(); // The keys turn to the page.
  };
  let close: (() => void) | undefined;
  const drop = () => {
    // close is set only while a list is open, so the same button or key opens and shuts it.
    if (close) return close();
    const known = visits().slice(0, 20);
    if (known.length === 0) return;
    // The current address may not be among the last twenty; findIndex then gives -1.
    close = openDropList(
      {
        items: known.map(({ url }) => ({ label: url, value: url, icon: 'file-htm' })),
        chosen: known.findIndex(({ url }) => url === browser.currentUrl),
        below: combo,
        onChoose: (index) => browser.navigate(known[index]?.url ?? ''),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  };
  // Pressing the arrow would otherwise take the focus out of the field.
  dropButton.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  dropButton.addEventListener('pointerdown', drop, { signal });
  goButton.addEventListener('click', go, { signal });
  input.addEventListener('focus', () => input.select(), { signal });
  const keys: Record<string, () => void> = {
    Enter: go,
    F4: drop,
    ArrowDown: drop,
    Escape: () => {
      input.value = browser.currentUrl;
    },
  };
  input.addEventListener(
    'keydown',
    (event) => {
      // Keys outside the table are left to the field, so ordinary typing works. hasOwn keeps
      // inherited property names from counting as keys.
      if (!Object.hasOwn(keys, event.key)) return;
      event.preventDefault();
      event.stopPropagation();
      keys[event.key]!();
    },
    { signal },
  );
  return { element: make('div', 'sg6-address', label, combo, goButton), input };
}
