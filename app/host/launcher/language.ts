import type { Pair } from '../update/texts.ts';

/** The desktop keeps its language here; the launcher speaks the same one. */
const storedLanguage = 'orvane_language';

export const language = (): 'ru' | 'en' => (localStorage.getItem(storedLanguage) === 'en' ? 'en' : 'ru');
export const setLanguage = (chosen: string): void => localStorage.setItem(storedLanguage, chosen);
export const say = ([russian, english]: Pair): string => (language() === 'en' ? english : russian);
