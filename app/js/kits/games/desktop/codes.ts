/** What a block of a game's page on the cheats site is about. */
export const codeKinds = {
  keys: { title: 'Коды с клавиатуры' },
  pad: { title: 'Секретные комбинации' },
  secrets: { title: 'Тайники и тайные этажи' },
  answers: { title: 'Правильные ответы' },
  tips: { title: 'Хитрости' },
} as const;

export interface CodeBlock {
  kind: keyof typeof codeKinds;
  /** How to enter the codes; may hold markup. */
  how: string;
  rows?: readonly (readonly [code: string, effect: string])[];
  sections?: readonly (readonly [name: string, text: string])[];
}

/** What the cheats site tells of a game. Every game brings its own, as `codes` in a `codes.ts`. */
export interface GameCodes {
  /** The game's id in the catalogue. */
  id: string;
  title: string;
  shelf: 'pc' | 'pad' | 'office' | 'system';
  cdDemoId?: string;
  /** The cartridge of the dump site. */
  rom?: string;
  badge?: 'new' | 'hot';
  blocks: readonly CodeBlock[];
  notes: readonly string[];
}
