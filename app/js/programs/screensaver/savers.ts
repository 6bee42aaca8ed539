/*
 * Lists the screen savers on offer and finds one by its id. Titles and flags are at hand at once,
 * while the code of a saver is fetched by a dynamic import when its load is called, so showing the
 * list costs none of the drawing code. A caller finds an entry, awaits load and gets the function
 * that sets the saver up.
 */
import type { TextPair } from '#shell/texts.ts';
import type { Saver } from './stage.ts';

interface SaverEntry {
  /**
   * Must be unique, since the search returns the first match.
   */
  id: string;
  title: TextPair;
  /** It comes from a site: offered only once it has been downloaded. */
  fromWeb?: boolean;
  /**
   * The module is imported on the first call; later calls get the same module from the cache.
   */
  load(): Promise<Saver>;
  /** Opens what can be set about it. */
  settings?(onSaved: () => void): unknown;
}

/** All savers, in the order of the list that offers them. */
export const savers: readonly SaverEntry[] = [
  { id: 'pipes', title: ['Объёмные трубы', '3D Pipes'], load: async () => (await import('./savers/pipes.ts')).pipes },
  { id: 'maze', title: ['Объёмный лабиринт', '3D Maze'], load: async () => (await import('./savers/maze.ts')).maze },
  { id: 'clock', title: ['Объёмные часы', '3D Clock'], load: async () => (await import('./savers/clock.ts')).clock },
  {
    id: 'glyphrain',
    title: ['Код Glyphrain', 'The Glyphrain Code'],
    load: async () => (await import('./savers/glyphrain.ts')).glyphrain,
  },
  {
    id: 'marquee',
    title: ['Бегущая строка', 'Marquee'],
    load: async () => (await import('./savers/marquee.ts')).marquee,
    // The settings are a module of their own, so running the marquee does not fetch them. onSaved
    // is passed straight on.
    settings: async (onSaved) => (await import('./savers/marquee-settings.ts')).openMarqueeSettings(onSaved),
  },
  {
    id: 'aquarium',
    title: ['Аквариум', 'Aquarium'],
    load: async () => (await import('./savers/aquarium.ts')).aquarium,
  },
  {
    id: 'flats',
    title: ['Дом напротив', 'The House Opposite'],
    load: async () => (await import('./savers/flats.ts')).flats,
  },
  {
    id: 'stars',
    title: ['Полёт к звёздам', 'Flight to the Stars'],
    load: async () => (await import('./savers/stars.ts')).stars,
  },
  {
    id: 'flags',
    title: ['Летящие флаги', 'Flying Flags'],
    load: async () => (await import('./savers/flags.ts')).flags,
  },
  { id: 'ribbons', title: ['Ленты', 'Ribbons'], load: async () => (await import('./savers/ribbons.ts')).ribbons },
  {
    id: 'sheep',
    title: ['Считаем овец', 'Counting Sheep'],
    load: async () => (await import('./savers/counting-sheep.ts')).countingSheep,
  },
  {
    id: 'hearth',
    title: ['Камин', 'Fireplace'],
    fromWeb: true,
    load: async () => (await import('./savers/hearth.ts')).hearth,
  },
  {
    id: 'plasma',
    title: ['Плазма', 'Plasma'],
    fromWeb: true,
    load: async () => (await import('./savers/plasma.ts')).plasma,
  },
  {
    id: 'snowdrift',
    title: ['Снег до утра', 'Snow Until Morning'],
    fromWeb: true,
    load: async () => (await import('./savers/snowdrift.ts')).snowdrift,
  },
];

/**
 * Gives undefined for an id that is not in the list, which callers have to handle.
 */
export const findSaver = (id: string): SaverEntry | undefined => savers.find((saver) => saver.id === id);
