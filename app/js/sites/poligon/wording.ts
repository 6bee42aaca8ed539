/*
 * Picks one of two texts by the current language, Russian first.
 */
import { inLanguage } from '#shell/texts.ts';

export const say = (russian: string, english: string): string => inLanguage([russian, english]);
