export interface Tile {
  name: string;
  solid?: boolean;
}

/** What a map consists of; all other signs are marks, and stand on the map's own floor. */
export const TILES: Readonly<Record<string, Tile>> = {
  '.': { name: 'пол' },
  ',': { name: 'ковёр' },
  ':': { name: 'плитка' },
  '"': { name: 'трава' },
  '#': { name: 'стена', solid: true },
  '=': { name: 'окно', solid: true },
  '^': { name: 'картина', solid: true },
  $: { name: 'сиденье', solid: true },
  '&': { name: 'полка', solid: true },
  '~': { name: 'небо', solid: true },
  '+': { name: 'рельсы', solid: true },
  ' ': { name: 'темнота', solid: true },
};
