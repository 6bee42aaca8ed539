/*
 * Builds the address line of a browser window: a field, a list of visited addresses and a button.
 * Enter, the button and a choice from the list all end in goThere, which sorts the text into disk
 * paths, mail addresses and pages. The owner reports the current address through show(), and
 * Escape brings it back. Listeners end with the window's life.
 */
import { isListKey, openDropList } from '../../shell/controls/drop-list.ts';
import { translatedText } from '../../shell/controls/form.ts';
import { make, picture, showLabel } from '../../shell/controls/make.ts';
import { t } from '../../shell/texts.ts';
import type { WindowRecord } from '../../shell/windows.ts';
import { visits } from './journal.ts';
import { typedAddress } from './typed-address.ts';

export interface AddressBar {
  element: HTMLElement;
  show(address: string): void;
  focus(): void;
}

/** Where one is; another address is typed or chosen from the last ones. */
export function createAddressBar({ life }: WindowRecord, go: (address: string) => void): AddressBar {
  const { signal } = life;
  const input = make('input', 'field');
  input.spellcheck = false;
  const dropButton = make('span', 'drop-button', make('span', 'mark mark-down'));
  const combo = make('span', 'combo', make('span', 'voyant-address-icon', picture('file-htm')), input, dropButton);
  const goLabel = make('span');
  const goButton = make('button', 'tool-button', picture('tool-forward'), goLabel);
  goButton.type = 'button';
  const label = translatedText('voyant.address', life);
  showLabel(goLabel, () => t('voyant.goTo'), life);
  let shown = '';
  // Set only while the list is open, so it also tells drop() whether to open or to close.
  let close: (() => void) | undefined;

  const goThere = async (text: string) => {
    const wanted = text.trim();
    if (/^[a-z]:([\\/]|$)/i.test(wanted)) {
      const { executeRunCommand } = await import('../../shell/system-dialogs/run-commands.ts');
      executeRunCommand(wanted);
    } else if (/^mailto:/i.test(wanted)) void window.appPostvane?.composeTo?.(wanted);
    else if (wanted) go(typedAddress(wanted));
  };
  const drop = () => {
    if (close) return close();
    // Repeated visits are removed before the cut, so up to twenty different addresses remain.
    const addresses = [...new Set(visits().map(({ address }) => address))].slice(0, 20);
    if (addresses.length === 0) return;
    close = openDropList(
      {
        items: addresses.map((address) => ({ label: address, value: address, icon: 'file-htm' })),
        chosen: addresses.indexOf(shown),
        below: combo,
        onChoose: (index) => goThere(addresses[index] ?? ''),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  };
  // The default action of a mouse press would take the focus out of the field.
  dropButton.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  dropButton.addEventListener(
    'pointerdown',
    (event) => {
      event.preventDefault();
      input.focus();
      drop();
    },
    { signal },
  );
  goButton.addEventListener('click', () => goThere(input.value), { signal });
  input.addEventListener('focus', () => input.select(), { signal });
  input.addEventListener(
    'keydown',
    (event) => {
      if (event.key === 'Enter') goThere(input.value);
      else if (isListKey(event) || event.key === 'ArrowDown') drop();
      else if (event.key === 'Escape') input.value = shown;
      else return;
      // Reached only for keys handled above; the others have returned, so typing works as usual.
      event.preventDefault();
      event.stopPropagation();
    },
    { signal },
  );
  return {
    element: make('div', 'voyant-address', label, combo, goButton),
    show(address) {
      shown = address;
      input.value = address;
    },
    focus: () => input.focus(),
  };
}
