/*
 * Holds the fonts, sizes and colours that the word processor offers, as plain data without state.
 * The format bar fills its two fields from the names and sizes, and familyOf turns a chosen name
 * into a CSS font list.
 */
import type { TextPair } from '#shell/texts.ts';

/** Each font with what stands in for it where it is missing. */
const families: readonly [name: string, instead: string][] = [
  ['Arial', '"Liberation Sans", sans-serif'],
  ['Arial Black', '"DejaVu Sans", sans-serif'],
  ['Comic Sans MS', '"Comic Neue", cursive'],
  ['Courier New', '"Liberation Mono", monospace'],
  ['Georgia', '"DejaVu Serif", serif'],
  ['Impact', '"Liberation Sans Narrow", sans-serif'],
  ['Lucida Console', '"DejaVu Sans Mono", monospace'],
  ['MS Sans Serif', '"Liberation Sans", sans-serif'],
  ['Tahoma', '"DejaVu Sans Condensed", sans-serif'],
  ['Times New Roman', '"Liberation Serif", serif'],
  ['Trebuchet MS', '"Fira Sans", sans-serif'],
  ['Verdana', '"DejaVu Sans", sans-serif'],
];

export const fonts = families.map(([name]) => name);
/**
 * 'Georgia' gives '"Georgia", "DejaVu Serif", serif'. A font outside the table keeps its own name
 * and gets plain serif behind it.
 */
export const familyOf = (font: string): string => {
  const [, instead = 'serif'] = families.find(([name]) => name === font) ?? [];
  return `"${font}", ${instead}`;
};

/**
 * In points. A page may hold other sizes, for which the format bar shows an empty field.
 */
export const sizes = [8, 9, 10, 11, 12, 14, 16, 18, 20, 22, 24, 26, 28, 36, 48, 72];

/**
 * Each name is a pair, Russian first and English second.
 */
export const colours: readonly [value: string, name: TextPair][] = [
  ['#000000', ['Чёрный', 'Black']],
  ['#800000', ['Тёмно-красный', 'Maroon']],
  ['#008000', ['Зелёный', 'Green']],
  ['#808000', ['Оливковый', 'Olive']],
  ['#000080', ['Тёмно-синий', 'Navy']],
  ['#800080', ['Фиолетовый', 'Purple']],
  ['#008080', ['Сине-зелёный', 'Teal']],
  ['#808080', ['Серый', 'Gray']],
  ['#c0c0c0', ['Серебристый', 'Silver']],
  ['#ff0000', ['Красный', 'Red']],
  ['#00ff00', ['Ярко-зелёный', 'Lime']],
  ['#ffff00', ['Жёлтый', 'Yellow']],
  ['#0000ff', ['Синий', 'Blue']],
  ['#ff00ff', ['Розовый', 'Fuchsia']],
  ['#00ffff', ['Голубой', 'Aqua']],
  ['#ffffff', ['Белый', 'White']],
];
