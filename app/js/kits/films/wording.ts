import { inLanguage } from '#shell/texts.ts';

/**
 * Words painted on things: Russian as they stand in the code, English out of a table. What the table lacks (names, numbers)
 * is the same in both.
 *
 *     const said = wordingOf({ ГАРДЕРОБ: 'CLOAKROOM' });
 *     letters(pen, said('ГАРДЕРОБ'), …);
 */
export const wordingOf =
  (english: Readonly<Record<string, string>>) =>
  (text: string): string =>
    inLanguage([text, english[text] ?? text]);
