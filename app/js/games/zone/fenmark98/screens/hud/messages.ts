import type { GlyphName } from '../skin/glyphs.ts';

/** The first rule that fits decides: a sum of money is a sum of money, whatever else is said about it. */
const rules: readonly (readonly [when: RegExp, glyph: GlyphName, colour: string])[] = [
  [/RU(?![\p{L}\p{N}_])|Получено|Взято|денег/u, 'money', '#e4c05a'],
  [/Подобрано|Использовано|Получен|артефакт/, 'item', '#c8d0a8'],
  [/Новая локация/, 'loc', '#a8d888'],
  [/КПК|энциклопед/, 'pda', '#9fd08a'],
  [/Нет |Не хватает|Клин|заклинило|Перегруз|нельзя|Слишком|Выброс|заперт/, 'warn', '#e8905a'],
];

export function messageGlyph({ text }: { text: string }): readonly [GlyphName, string] {
  const rule = rules.find(([when]) => when.test(text));
  return rule ? [rule[1], rule[2]] : ['info', '#c8c0a0'];
}
