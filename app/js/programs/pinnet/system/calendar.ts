import type { TextPair } from '#shell/texts.ts';

/** 1 January is day 1. */
export const dayOfYear = (date: Date): number =>
  Math.round(
    (Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) - Date.UTC(date.getFullYear(), 0)) / 864e5,
  ) + 1;

/** The conversation's node for each special day, as day and month. */
const specialDays: Readonly<Record<string, string>> = {
  '19.11': 'dayBirthday',
  '25.6': 'dayOrvane',
  '31.12': 'dayNewYear',
  '1.1': 'dayNewYear',
  '1.4': 'dayAprilFools',
};

export function specialDay(date: Date): string | undefined {
  const day = specialDays[`${date.getDate()}.${date.getMonth() + 1}`];
  return day ?? (dayOfYear(date) === 256 ? 'dayProgrammer' : undefined);
}

const russian = [
  ['полночь'],
  ['час', 'ночи'],
  ['два часа', 'ночи'],
  ['три часа', 'ночи'],
  ['четыре часа', 'утра'],
  ['пять часов', 'утра'],
  ['шесть часов', 'утра'],
  ['семь часов', 'утра'],
  ['восемь часов', 'утра'],
  ['девять часов', 'утра'],
  ['десять часов', 'утра'],
  ['одиннадцать часов', 'утра'],
  ['полдень'],
  ['час', 'дня'],
  ['два часа', 'дня'],
  ['три часа', 'дня'],
  ['четыре часа', 'дня'],
  ['пять часов', 'вечера'],
  ['шесть часов', 'вечера'],
  ['семь часов', 'вечера'],
  ['восемь часов', 'вечера'],
  ['девять часов', 'вечера'],
  ['десять часов', 'вечера'],
  ['одиннадцать часов', 'вечера'],
] as const;
const english = 'midnight one two three four five six seven eight nine ten eleven'.split(' ');

/** An hour from 0 to 23 in words. */
export function hourText(hour: number): TextPair {
  const partOfDay = hour < 12 ? 'in the morning' : hour < 18 ? 'in the afternoon' : 'in the evening';
  const inEnglish = hour === 0 ? 'midnight' : hour === 12 ? 'noon' : `${english[hour % 12]} ${partOfDay}`;
  return [(russian[hour] ?? []).join(' '), inEnglish];
}
