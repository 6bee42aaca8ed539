import { formFor } from '#lib/counted.ts';
import { i18n, inLanguage, type TextPair } from '#shell/texts.ts';
import type { SignInTrouble } from './viewer.ts';

export const say = (russian: string, english: string): string => inLanguage([russian, english]);

const counted = {
  ratings: ['оценка', 'оценки', 'оценок', 'rating', 'ratings'],
  views: ['просмотр', 'просмотра', 'просмотров', 'view', 'views'],
  subscribers: ['подписчик', 'подписчика', 'подписчиков', 'subscriber', 'subscribers'],
  times: ['раз', 'раза', 'раз', 'time', 'times'],
  stars: ['звезда', 'звезды', 'звёзд', 'star', 'stars'],
} as const;

/** `many(5, 'stars')` is "5 звёзд" or "5 stars"; large numbers have their thousands apart. */
export function many(count: number, what: keyof typeof counted): string {
  const [one, few, more, single, plural] = counted[what];
  const isEnglish = i18n.getLanguage() === 'en';
  const word = isEnglish ? (count === 1 ? single : plural) : formFor(count, one, few, more);
  return `${String(count).replace(/\B(?=(\d{3})+$)/g, isEnglish ? ',' : '\u00a0')} ${word}`;
}

/** Stands over what viewers and authors wrote, when the machine speaks another language than they do. */
export const inTheirWords = (): string =>
  i18n.getLanguage() === 'en'
    ? '<p class="zv-note">People here write in Russian. We leave it as they wrote it.</p>'
    : '';

export const signInTroubles: Record<SignInTrouble | 'not-alike', TextPair> = {
  'no-name': ['Напишите имя.', 'Write a name.'],
  'bad-name': [
    'В имени могут быть буквы, цифры, точка, дефис и подчёркивание: от 2 до 20 знаков.',
    'A name may have letters, digits, dots, hyphens and underscores: from 2 to 20 of them.',
  ],
  'no-password': ['Напишите пароль.', 'Write a password.'],
  'wrong-password': ['Пароль не подходит к этому имени.', 'The password does not fit this name.'],
  taken: ['Это имя уже занято. Попробуйте другое.', 'This name is taken. Try another one.'],
  'not-kept': [
    'Аккаунт не удалось сохранить: на этом компьютере не осталось места.',
    'The account could not be kept: there is no room left on this computer.',
  ],
  'not-alike': [
    'Пароли не совпали. Наберите ещё раз, не торопясь.',
    'The passwords differ. Type them again, and take your time.',
  ],
};
