/**
 * Keeps display texts as plain data: tips and credits are ordered lists, the rest are records
 * looked up by id. Names nest two levels, race and then `f` or `m`.
 */
export const TIPS: readonly string[] = ['Пробел ставит игру на паузу.'];
export const ACHIEVEMENTS: Readonly<Record<string, { name: string; desc: string }>> = {
  origin_hn: { name: 'Стылый Гребень', desc: 'Дойти до Карнхолда из замка.' },
};
export const CREDITS: readonly (readonly [head: string, text: string])[] = [
  ['По мотивам', 'Поваренная книга тётушки Вильды «Сытно и без слёз»'],
];
export const BOOKS: Readonly<Record<string, string>> = {};
export const NAMES: Readonly<Record<string, Readonly<Record<string, readonly string[]>>>> = {
  human: { f: ['Веда'], m: ['Борис'] },
  elf: { f: ['Айла'], m: ['Лис'] },
  dwarf: { f: ['Брунда'], m: ['Дорин'] },
};
export interface Ending {
  name: string;
  last: string;
  /**
   * Pages are an ordered list; `if` is optional, so a page may come without one.
   */
  pages: readonly { img: string; text: string; if?: string }[];
}
export const ENDINGS: Readonly<Record<string, Ending>> = {};
