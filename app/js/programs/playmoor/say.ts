import { inLanguage } from '#shell/texts.ts';

/** The disc was pressed in Russian; its captions follow the machine, its articles do not. */
export const say = (russian: string, english: string): string => inLanguage([russian, english]);
