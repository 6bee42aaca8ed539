/*
 * Joins the ways to reach an address: typed text, a chosen entry and the button all end in
 * `goThere`, which tells a command to run from a letter to write and a page to open. `goThere`
 * leaves `shown` alone; only `show` changes it, so the caller has to report each new address.
 */
import { createAddressBar } from '#shell/controls/address-bar.ts';
import { make, picture, showLabel } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { visits } from './journal.ts';
import { typedAddress } from './typed-address.ts';

/**
 * The journal gives the newest visit first and a Set keeps the first of equal addresses, so these
 * are the 20 latest.
 */
const lastAddresses = () => [...new Set(visits().map(({ address }) => address))].slice(0, 20);

interface PageAddress {
  element: HTMLElement;
  show(address: string): void;
  focus(): void;
}

/** Where one is; another address is typed or chosen from the last ones. */
export function createPageAddress({ life }: WindowRecord, go: (address: string) => void): PageAddress {
  let shown = '';
  const goThere = async (text: string) => {
    const wanted = text.trim();
    if (/^[a-z]:([\\/]|$)/i.test(wanted)) {
      const { executeRunCommand } = await import('#shell/system-dialogs/run-commands.ts');
      executeRunCommand(wanted);
    } else if (/^mailto:/i.test(wanted)) void window.appPostvane?.composeTo?.(wanted);
    else if (wanted) go(typedAddress(wanted));
  };
  const bar = createAddressBar(
    {
      label: 'voyant.address',
      current: () => shown,
      places: () => lastAddresses().map((address) => ({ label: address, value: address, icon: 'file-htm' })),
      onChoose: ({ value }) => void goThere(value),
      onEnter: goThere,
    },
    life,
  );
  const label = make('span');
  showLabel(label, () => t('voyant.goTo'), life);
  const button = make('button', 'tool-button', picture('tool-forward'), label);
  button.type = 'button';
  button.addEventListener('click', () => goThere(bar.input.value), { signal: life.signal });
  bar.element.append(button);
  const show = (address: string) => {
    // Set before `bar.show`, so that `current` already answers with the new address if the bar
    // asks for it.
    shown = address;
    bar.show('file-htm');
  };
  show('');
  return { element: bar.element, show, focus: () => bar.input.focus() };
}
