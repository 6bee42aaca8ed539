import type { CatalogueEntry } from '../catalogue.ts';
import { i18n } from '../texts.ts';

/** Who made it, in the language in use. Pages that are Russian on every machine ask for the Russian name. */
export function developerOf({ developer = '' }: CatalogueEntry, language = i18n.currentLang): string {
  return typeof developer === 'string' ? developer : developer[language === 'en' ? 1 : 0];
}
