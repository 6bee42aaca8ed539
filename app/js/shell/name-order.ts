import { i18n } from './texts.ts';

const collatorOf = (...languages: string[]) => new Intl.Collator(languages, { numeric: true, sensitivity: 'base' });
const collators: { ru?: Intl.Collator; en?: Intl.Collator } = {};
const collator = (language: 'ru' | 'en') =>
  (collators[language] ??= language === 'ru' ? collatorOf('ru', 'en') : collatorOf('en', 'ru'));

/** The order of names in lists: the alphabet of the language in use comes first, and numbers go by their value. */
export const compareNames = (one: string, other: string): number => collator(i18n.getLanguage()).compare(one, other);
