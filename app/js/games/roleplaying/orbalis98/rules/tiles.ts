/** What stands on a cell of an area, by its sign. Letters and digits are marks on the area's floor. */
interface Tile {
  walk: boolean;
  /** Blocks sight. */
  opaque?: boolean;
}
const floor: Tile = { walk: true };
const low: Tile = { walk: false };

export const TILES: Readonly<Record<string, Tile>> = {
  '#': { walk: false, opaque: true },
  '.': floor,
  ',': floor, // Grating.
  ':': floor, // Planks.
  '=': floor, // Rails.
  ';': floor, // The bottom of the sea.
  '"': floor, // Moss, where a pipe drips.
  '~': low, // Nothing: the city ends here.
  T: low, // A table.
  '%': { walk: false, opaque: true }, // Crates.
  '&': { walk: false, opaque: true }, // A machine.
  '*': low, // A lamp.
  '|': { walk: false, opaque: true }, // A pillar.
  '+': low, // A bench.
  '^': low, // A stall with an awning.
  $: low, // A counter.
  '@': low, // A plant in a tub.
  '!': low, // A barrel.
  '<': low, // A piece of the sea.
  '?': low, // A bollard.
  '/': low, // A window on the planet, as high as a railing.
};
export const tileOf = (sign: string): Tile => TILES[sign] ?? floor;
