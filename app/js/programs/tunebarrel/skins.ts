/*
 * Holds the table of looks and carries a look into a skin file's text and back. An id read from a
 * file counts only when findSkin knows it, so text from outside cannot bring in a new skin. The
 * display's colours come from the stylesheet, as computed for one element.
 */
import { inLanguage, type TextPair } from '#shell/texts.ts';

export interface Skin {
  id: string;
  name: string;
  author: string;
  /** Name of its file. */
  file: string;
}

/** The looks themselves stand in skins.css, under the id. */
const rows: readonly (readonly [id: string, name: TextPair, author: TextPair, file: string])[] = [
  ['classic', ['Tunebarrel Classic', 'Tunebarrel Classic'], ['Brasswick', 'Brasswick'], 'CLASSIC.TBS'],
  ['gold', ['Золотой Hi-Fi', 'Golden Hi-Fi'], ['Brasswick', 'Brasswick'], 'GOLDHIFI.TBS'],
  ['oak', ['Дубовая бочка', 'Oak Cask'], ['Бондарь', 'The Cooper'], 'OAKCASK.TBS'],
  ['office', ['Серое и привычное', 'Gray and Familiar'], ['Бухгалтерия', 'Accounts'], 'OFFICE.TBS'],
  ['depth', ['Глубина 400', 'Depth 400'], ['akustik_vmf', 'akustik_vmf'], 'DEPTH400.TBS'],
  ['neon', ['Дискотека в спортзале', 'Disco in the Gym'], ['DJ Физрук', 'DJ Gym Teacher'], 'GYMDISCO.TBS'],
  ['snow', ['Овца в снегу', 'Sheep in the Snow'], ['Рита П.', 'Rita P.'], 'SNOWSHEP.TBS'],
];

export const skins: readonly Skin[] = rows.map(([id, name, author, file]) => ({
  id,
  file,
  // Asks inLanguage at each reading, not once when the module loads; destructuring a skin, as
  // skinText does, fixes the text at that moment.
  get name() {
    return inLanguage(name);
  },
  get author() {
    return inLanguage(author);
  },
}));

export const findSkin = (id: string | undefined): Skin | undefined => skins.find((skin) => skin.id === id);

export const skinText = ({ id, name, author }: Skin): string =>
  `[Tunebarrel Skin]\nid=${id}\nname=${name}\nauthor=${author}\n`;

/** The id that a skin file names, if it is one of ours. */
export function parseSkinId(text: unknown): string | undefined {
  // The m flag lets the id stand on any line: "[Tunebarrel Skin]\nid=gold" gives "gold". Null
  // becomes '', matches nothing and ends as undefined.
  const id = /^id=(.*?)\r?$/m.exec(String(text ?? ''))?.[1]?.trim();
  return findSkin(id)?.id;
}

export const isSkinFile = (name: unknown): boolean => /\.tbs$/i.test(String(name ?? ''));

const colours = {
  low: ['--tb-viz-low', '#1db83a'],
  middle: ['--tb-viz-middle', '#dcd61e'],
  high: ['--tb-viz-high', '#ef3b1f'],
  peak: ['--tb-viz-peak', '#c9c9d8'],
  text: ['--tb-text', '#00e428'],
  dim: ['--tb-dim', '#135a1f'],
} as const;

export type SkinColors = Record<keyof typeof colours, string>;

/** The display's colours in the skin that the element wears. */
export function readSkinColors(element: Element): SkinColors {
  // A custom property that is not set reads as '', so the colour from the table above takes its
  // place.
  const style = getComputedStyle(element);
  return Object.fromEntries(
    Object.entries(colours).map(([key, [name, otherwise]]) => [key, style.getPropertyValue(name).trim() || otherwise]),
  ) as SkinColors;
}
