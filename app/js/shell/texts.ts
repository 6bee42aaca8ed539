import type { Lifetime } from '../lib/lifetime.ts';
import { writeText } from '../lib/stored.ts';

export type Language = 'ru' | 'en';

/** A text in both languages: Russian, English. */
export type TextPair = readonly [russian: string, english: string];

type Table = Record<string, string>;
type LanguageListener = (language: Language) => void;

const emptyTable = (): Table => Object.create(null) as Table;
const isLanguage = (value: unknown): value is Language => value === 'ru' || value === 'en';

class I18nManager {
  readonly storageKey = 'orvane_language';
  readonly translations: Record<Language, Table> = { ru: emptyTable(), en: emptyTable() };
  readonly listeners: LanguageListener[] = [];
  currentLang: Language;

  constructor() {
    const stored = localStorage.getItem(this.storageKey);
    this.currentLang = isLanguage(stored) ? stored : 'ru';
  }

  getLanguage(): Language {
    return this.currentLang;
  }

  /** Whether somebody has ever said which language they want. */
  isChosen(): boolean {
    return isLanguage(localStorage.getItem(this.storageKey));
  }

  setLanguage(language: Language): void {
    if (!isLanguage(language)) return;
    if (language === this.currentLang) {
      if (!this.isChosen()) writeText(this.storageKey, language);
      return;
    }
    this.currentLang = language;
    writeText(this.storageKey, language);
    for (const listener of [...this.listeners]) {
      try {
        listener(language);
      } catch (error) {
        console.error('A language listener failed', error);
      }
    }
    window.dispatchEvent(new CustomEvent('languageChanged', { detail: { language } }));
  }

  /** The text of a key; `{0}`, `{1}` … in it are replaced by the arguments, one after the other. */
  t(key: string, ...values: unknown[]): string {
    const text = this.translations[this.currentLang][key] ?? this.translations.en[key];
    if (text === undefined) return key;
    return values.reduce<string>((result, value, index) => result.replaceAll(`{${index}}`, () => String(value)), text);
  }

  addListener(listener: LanguageListener): void {
    this.listeners.push(listener);
  }
}

export const i18n = new I18nManager();

// Changed in another window of this machine, the language changes here as well.
window.addEventListener('storage', ({ key, newValue }) => {
  if (key === i18n.storageKey) i18n.setLanguage(newValue as Language);
});

export const t = (key: string, ...values: unknown[]): string => i18n.t(key, ...values);

/** Every module brings its own texts: `addTexts({ 'notepad.title': ['Блокнот', 'Notepad'] })`. */
export function addTexts(texts: Record<string, TextPair>): void {
  for (const [key, [russian, english]] of Object.entries(texts)) {
    i18n.translations.ru[key] = russian;
    i18n.translations.en[key] = english;
  }
}

/** The text of a pair in the language in use, for tools that carry their texts beside their code. */
export const inLanguage = ([russian, english]: TextPair): string => (i18n.currentLang === 'en' ? english : russian);

/** The language in use as the browser calls it, for dates and numbers. */
export const localeTag = (): string => inLanguage(['ru-RU', 'en-US']);
export const numberText = (value: number): string => value.toLocaleString(localeTag());

/** Calls `show` now and after each change of the language, until the life ends. */
export function showInLanguage(life: Lifetime, show: () => void): void {
  show();
  i18n.addListener(show);
  life.onEnd(() => i18n.listeners.splice(i18n.listeners.indexOf(show), 1));
}

declare global {
  interface Window {
    i18n: I18nManager;
    t: typeof t;
  }
}
window.i18n = i18n;
window.t = t;
