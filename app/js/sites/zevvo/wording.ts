import { formFor } from '#lib/counted.ts';
import type { SignInTrouble } from './viewer.ts';

/** `many(5, 'звезда', 'звезды', 'звёзд')` is "5 звёзд"; large numbers have their thousands apart. */
export function many(count: number, one: string, few: string, more: string): string {
  return `${String(count).replace(/\B(?=(\d{3})+$)/g, '\u00a0')} ${formFor(count, one, few, more)}`;
}

export const signInTroubles: Record<SignInTrouble | 'not-alike', string> = {
  'no-name': 'Напишите имя.',
  'bad-name': 'В имени могут быть буквы, цифры, точка, дефис и подчёркивание: от 2 до 20 знаков.',
  'no-password': 'Напишите пароль.',
  'wrong-password': 'Пароль не подходит к этому имени.',
  taken: 'Это имя уже занято. Попробуйте другое.',
  'not-kept': 'Аккаунт не удалось сохранить: на этом компьютере не осталось места.',
  'not-alike': 'Пароли не совпали. Наберите ещё раз, не торопясь.',
};
