/** How a crown grows. */
export type Form = 'round' | 'oval' | 'cone' | 'column' | 'umbrella' | 'weeping' | 'bush';
/**
 * `emit` uses the name as a key into the leaf atlas and asserts that it is found, so a new leaf
 * needs a region there. `curtain` and `spruce` are also compared by name in `emit`, which keeps
 * their cards nearly upright.
 */
export type LeafName =
  'broad' | 'maple' | 'fine' | 'needle' | 'spruce' | 'curtain' | 'lilac' | 'jasmine' | 'rose' | 'hazel' | 'apple';
export type BarkName = 'barkOak' | 'barkBirch' | 'barkGrey' | 'barkPine';

export interface Species {
  h: number;
  w: number;
  bark: BarkName;
  leaf: LeafName;
  col: string;
  form: Form;
  /** Where the crown begins, as a share of the height. */
  from: number;
  cards: number;
}

/**
 * The crown's start follows from two columns: pine has `h` 19 and `from` 0.56, so its crown begins
 * at 10.64, while that of the spruce begins at 18 × 0.06 = 1.08. Keys are plain strings, so a
 * misspelt kind still compiles and gives undefined.
 */
export const TREE: Readonly<Record<string, Species>> = {
  linden: { h: 13, w: 8.4, bark: 'barkGrey', leaf: 'broad', col: '#7a9a44', form: 'oval', from: 0.2, cards: 46 },
  maple: { h: 14, w: 10, bark: 'barkGrey', leaf: 'maple', col: '#7fa03c', form: 'round', from: 0.22, cards: 48 },
  oak: { h: 16, w: 14, bark: 'barkOak', leaf: 'broad', col: '#667f38', form: 'round', from: 0.2, cards: 58 },
  chestnut: { h: 14, w: 11, bark: 'barkOak', leaf: 'jasmine', col: '#5f8436', form: 'oval', from: 0.2, cards: 50 },
  birch: { h: 15, w: 7, bark: 'barkBirch', leaf: 'fine', col: '#93ad58', form: 'oval', from: 0.3, cards: 42 },
  willow: { h: 12, w: 12, bark: 'barkGrey', leaf: 'curtain', col: '#93a860', form: 'weeping', from: 0.34, cards: 40 },
  poplar: { h: 21, w: 5.6, bark: 'barkGrey', leaf: 'broad', col: '#6f8f42', form: 'column', from: 0.12, cards: 48 },
  spruce: { h: 18, w: 7.4, bark: 'barkPine', leaf: 'spruce', col: '#3f5d38', form: 'cone', from: 0.06, cards: 60 },
  pine: { h: 19, w: 8, bark: 'barkPine', leaf: 'needle', col: '#4f6d3c', form: 'umbrella', from: 0.56, cards: 34 },
  dunepine: { h: 11, w: 8, bark: 'barkPine', leaf: 'needle', col: '#56733e', form: 'umbrella', from: 0.38, cards: 32 },
  apple: { h: 5, w: 5.4, bark: 'barkGrey', leaf: 'apple', col: '#7f9c4c', form: 'round', from: 0.26, cards: 28 },
};

export interface BushKind {
  /**
   * Lower bound first, then upper, as in `w`. `bushNear` draws with the size in the plant's own
   * record and does not read this pair.
   */
  h: readonly [number, number];
  w: readonly [number, number];
  leaf: LeafName;
  col: string;
  ch: number;
  cw: number;
}
/**
 * The keys decide what is drawn: `bushNear` returns at once for a kind without an entry here.
 */
export const BUSH: Readonly<Record<string, BushKind>> = {
  lilac: { h: [2.2, 3.4], w: [2, 3], leaf: 'lilac', col: '#8a86a4', ch: 3, cw: 2.8 },
  jasmine: { h: [1.7, 2.6], w: [1.8, 2.6], leaf: 'jasmine', col: '#8ea86c', ch: 2.4, cw: 2.4 },
  rose: { h: [0.9, 1.5], w: [1.2, 2], leaf: 'rose', col: '#a8707a', ch: 1.4, cw: 1.8 },
  hazel: { h: [2.4, 4], w: [2.4, 3.6], leaf: 'hazel', col: '#76963e', ch: 3.4, cw: 3.2 },
  willow: { h: [1.6, 3.2], w: [1.8, 3.2], leaf: 'fine', col: '#92a86a', ch: 2.8, cw: 3 },
  sapling: { h: [2, 4.4], w: [1.2, 2], leaf: 'fine', col: '#8fae54', ch: 3.8, cw: 1.8 },
};
/**
 * Holds the members of `LeafName` as values, since the type is gone at run time. The compiler
 * rejects a foreign name here but not a forgotten one, so extend both together.
 */
export const LEAVES: readonly LeafName[] = [
  'broad',
  'maple',
  'fine',
  'needle',
  'spruce',
  'curtain',
  'lilac',
  'jasmine',
  'rose',
  'hazel',
  'apple',
];
export const BARKS: readonly BarkName[] = ['barkOak', 'barkBirch', 'barkGrey', 'barkPine'];
