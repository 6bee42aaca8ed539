/**
 * Describes the things an area is furnished with, and builds the `PROPS` lookup from a compact
 * text. Each entry of `kinds` gives a name, a width, a depth and optional mark letters; entries
 * are separated by semicolons or line breaks, and the empty pieces at both ends of the text are
 * filtered out. The light, if any, is joined in from `lights` by the same name. All of this runs
 * once at load, and a name listed twice would keep only its last entry.
 */
export interface Prop {
  w: number;
  d: number;
  /** Nobody walks through it. */
  block: boolean;
  /** Nobody sees through it. */
  opaque: boolean;
  /** Grows in water. */
  wet: boolean;
  /**
   * Absent for props that do not glow. `fire` is separate from the colour: the stove uses the fire
   * colour but does not set the flag.
   */
  light?: { col: readonly [number, number, number]; r: number; y: number; fire?: boolean };
}

/**
 * Channels may exceed 1, as the red does here, so these are intensities and not 0 to 1 display
 * colours.
 */
const fire = [1.5, 0.85, 0.38] as const;
const pale = [0.5, 0.95, 1.2] as const;
const candle = [1.1, 0.78, 0.42] as const;
/**
 * Keys must match a name in `kinds` exactly, since only names found there are looked up; a
 * misspelt key is silently ignored and the prop stays dark.
 */
const lights: Readonly<Record<string, Prop['light']>> = {
  campfire: { col: fire, r: 8, y: 0.5, fire: true },
  fireplace: { col: fire, r: 8, y: 0.5, fire: true },
  stove: { col: fire, r: 4.5, y: 0.6 },
  brazier: { col: fire, r: 7, y: 1.1, fire: true },
  torch: { col: fire, r: 6.5, y: 1.9, fire: true },
  candles: { col: candle, r: 4, y: 1.1 },
  lamp: { col: candle, r: 6, y: 2.2 },
  lantern: { col: candle, r: 6.5, y: 2.3 },
  forge: { col: fire, r: 7, y: 0.9, fire: true },
  cauldron: { col: fire, r: 4, y: 0.3, fire: true },
  greatpot: { col: fire, r: 11, y: 0.4, fire: true },
  crystal: { col: pale, r: 6, y: 0.8 },
  mushroom: { col: [0.25, 0.5, 0.42], r: 2.4, y: 0.2 },
  mirror: { col: [0.3, 1, 0.85], r: 8, y: 1.5 },
  lavarock: { col: [1.3, 0.45, 0.15], r: 5, y: 0.3 },
  wreck: { col: fire, r: 7, y: 0.7, fire: true },
  chandelier: { col: candle, r: 8, y: 3 },
  rune: { col: [0.9, 0.5, 1.2], r: 4, y: 0.6 },
};

/** Footprint; then what it hinders: `b` walking, `o` sight, `w` grows in water. */
const kinds = `
tree 1 1 b;pine 1 1 b;birch 1 1 b;deadtree 1 1 b;apple 1 1 b;bush 1 1;fern 1 1;grass 1 1;tallgrass 1 1;flowers 1 1;mushroom 1 1;reeds 1 1 w;lily 1 1 w
rock 1 1 b;boulder 2 2 b;pebbles 1 1;stump 1 1 b;log 2 1 b;leaves 1 1;roots 1 1
fence 1 1 b;railing 1 1 b;hedge 1 1 b
well 1 1 b;cart 2 1 b;hay 1 1 b;haystack 2 2 b;barrel 1 1 b;crate 1 1 b;sack 1 1 b;keg 1 1 b;bucket 1 1;washtub 1 1 b;pot 1 1;flowerpot 1 1
signpost 1 1 b;lantern 1 1 b;campfire 1 1 b;tent 2 2 b;laundry 3 1;stall 3 1 b;trough 2 1 b;woodpile 2 1 b;scarecrow 1 1 b;beehive 1 1 b;swing 2 1
table 2 1 b;roundtable 1 1 b;longtable 4 1 b;bench 1 1 b;chair 1 1;stool 1 1;bed 1 2 b;bookcase 1 1 bo;wardrobe 1 1 bo;fireplace 2 1 bo;stove 1 1 b
candles 1 1 b;lamp 1 1;torch 1 1;brazier 1 1 b;chandelier 1 1;banner 1 1;rug 3 2;statue 1 1 b;pillar 1 1 bo;column 1 1 bo;broken 1 1 b;altar 2 1 b
anvil 1 1 b;forge 2 1 b;weaponrack 1 1 b;throne 1 1 b;mirror 2 1 bo;cauldron 1 1 b;greatpot 3 3 b;cradle 1 1 b;loom 1 1 b;desk 2 1 b;globe 1 1 b;telescope 1 1 b
crystal 1 1 b;tombstone 1 1 b;bones 1 1;cocoon 1 1 b;rubble 1 1 b;wreck 2 2 b;lavarock 1 1 b;rune 1 1;chains 1 1;boat 2 1 b;anchor 1 1 b;ribs 3 2 b;whale 6 3 b
bigtree 4 4 bo;rootarch 2 1;windmill 3 3 bo;spire 3 3 bo;gate 3 1;nest 2 2 b;saltpile 1 1 b;minecart 1 1 b;gear 1 1;pipe 1 1 b;scales 1 1 b;bell 1 1 b
chest 1 1 b;pouch 1 1;corpse 1 1;spoonstand 1 1 b;ladder 1 1;mousehole 1 1;painting 1 1;shelf 1 1;puddle 1 1;beetbed 2 1;cabbage 1 1
`;

/** What areas are furnished with. */
export const PROPS: Readonly<Record<string, Prop>> = Object.fromEntries(
  kinds
    .split(/[;\n]/)
    .filter(Boolean)
    .map((line) => {
      // Fields are split on single spaces, so a doubled space would shift them. `bookcase 1 1 bo`
      // gives 1 by 1, blocking and opaque; `bush 1 1` has no fourth field, and the default ''
      // turns all three marks off.
      const [kind = '', w, d, marks = ''] = line.split(' ');
      // Undefined for most names; the conditional spread below then adds no `light` key at all,
      // instead of one holding undefined.
      const light = lights[kind];
      // Tests for a letter anywhere in the marks, so their order does not matter.
      const has = (mark: string) => marks.includes(mark);
      return [
        kind,
        { w: Number(w), d: Number(d), block: has('b'), opaque: has('o'), wet: has('w'), ...(light && { light }) },
      ];
    }),
);
