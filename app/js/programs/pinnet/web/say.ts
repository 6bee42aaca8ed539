import type { BalloonOption } from '#shell/neighbours/pinnet.ts';
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';
import { appPinnet } from '../pinnet.ts';

/** An option, and what it says after it has acted; `act` may answer another text and sign. */
export const option = (
  text: string,
  mood: string,
  answer: string | (() => string | readonly [text: string, mood: string]),
  then: readonly BalloonOption[] = [],
): BalloonOption => ({
  text,
  action: () => {
    const said = typeof answer === 'string' ? answer : answer();
    const [words, sign] = typeof said === 'string' ? [said, mood] : said;
    appPinnet.speak(words, then, sign);
  },
});

export const openPage = (key: PageKey, path: string): unknown => appPinnet.openInVoyant(siteAddress(key, path));

/** Presses something on the page that the browser shows. */
export function press(selector: string): boolean {
  const found = document.querySelector<HTMLElement>(`.voyant-content-frame ${selector}`);
  found?.click();
  return found !== null;
}
