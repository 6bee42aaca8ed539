/*
 * Connects the shared address bar control to the browser, feeding it the current address and
 * recent visits and sending what is typed or chosen back as navigation.
 */
import { type AddressBar, createAddressBar } from '#shell/controls/address-bar.ts';
import { translatedButton } from '#shell/controls/form.ts';
import type { WindowRecord } from '#shell/windows.ts';
import type { AppSkyglass } from './browser.ts';
import type { Commands } from './commands.ts';
import { visits } from './places.ts';

/** Where one is; another address is typed, or chosen from the last ones. */
export function createPageAddress(browser: AppSkyglass, { goTo }: Commands, life: WindowRecord['life']): AddressBar {
  // Shared by the Enter key and the button; the result of `goTo` is not waited for.
  const go = (text: string) => {
    browser.frame?.focus(); // The keys turn to the page.
    void goTo(text);
  };
  const bar = createAddressBar(
    {
      label: 'skyglass.address',
      // Functions rather than values, so the bar gets the present address and visits each time it
      // asks.
      current: () => browser.currentUrl,
      places: () =>
        visits()
          .slice(0, 20)
          .map(({ url }) => ({ label: url, value: url, icon: 'file-htm' })),
      // A listed address was visited before, so it goes straight to `navigate` without passing
      // through `goTo`.
      onChoose: ({ value }) => browser.navigate(value),
      onEnter: go,
    },
    life,
  );
  bar.element.append(translatedButton('skyglass.goTo', () => go(bar.input.value), life, 'tool-button'));
  return bar;
}
