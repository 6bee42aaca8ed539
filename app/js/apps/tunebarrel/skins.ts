/**
 * Lists the player's skins and turns a skin into the text of its file and back. skinText writes
 * the id as a line of its own; parseSkinId picks that line out again and lets it through only if
 * findSkin knows the id. readSkinColors takes the display's colours from the styles that apply to
 * an element.
 */
export interface Skin {
  id: string;
  name: string;
  author: string;
  /** Name of its file. */
  file: string;
}

/** The looks themselves stand in skins.css, under the id. */
export const skins: readonly Skin[] = [
  { id: 'classic', name: 'Tunebarrel Classic', author: 'Brasswick', file: 'CLASSIC.TBS' },
  { id: 'gold', name: 'Золотой Hi-Fi', author: 'Brasswick', file: 'GOLDHIFI.TBS' },
  { id: 'oak', name: 'Дубовая бочка', author: 'Бондарь', file: 'OAKCASK.TBS' },
  { id: 'office', name: 'Серое и привычное', author: 'Бухгалтерия', file: 'OFFICE.TBS' },
  { id: 'depth', name: 'Глубина 400', author: 'akustik_vmf', file: 'DEPTH400.TBS' },
  { id: 'neon', name: 'Дискотека в спортзале', author: 'DJ Физрук', file: 'GYMDISCO.TBS' },
  { id: 'snow', name: 'Овца в снегу', author: 'Рита П.', file: 'SNOWSHEP.TBS' },
];

export const findSkin = (id: string | undefined): Skin | undefined => skins.find((skin) => skin.id === id);

export const skinText = ({ id, name, author }: Skin): string =>
  `[Tunebarrel Skin]\nid=${id}\nname=${name}\nauthor=${author}\n`;

/** The id that a skin file names, if it is one of ours. */
export function parseSkinId(text: unknown): string | undefined {
  // The m flag makes ^ and $ match at line ends, and \r? keeps a carriage return out of the id:
  // 'id=gold\r\n' gives 'gold'. Null content becomes '', which has no id line and ends as
  // undefined.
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
  const style = getComputedStyle(element);
  // A property that no style sets reads as '', so the second value of its pair steps in.
  return Object.fromEntries(
    Object.entries(colours).map(([key, [name, otherwise]]) => [key, style.getPropertyValue(name).trim() || otherwise]),
  ) as SkinColors;
}
