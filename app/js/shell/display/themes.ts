/*
 * Holds the table of desktop themes and the shape of an entry. An entry is plain data:
 * `applyScheme` looks it up by id, derives window edges and text from its `colours`, and takes the
 * inactive title bar from `inactiveGrad`. What an entry leaves out is filled in there, so most
 * themes name just a face and a selection.
 */
import type { TextPair } from '../texts.ts';

/**
 * Colours here, also those inside gradients, need the form '#' and six digits: `parse` and
 * `coloursOf` in scheme.ts read no other.
 */
export interface Theme {
  /**
   * The Russian title comes first, the English one second.
   */
  title: TextPair;
  bg: string;
  /** A wallpaper id; "none" when missing. */
  wallpaper?: string;
  /**
   * `titleVariables` does not read this; it gets the active gradient as an argument, since the
   * settings keep their own in `themeGrad`.
   */
  titleGrad: string;
  /**
   * Its first and last colours become the two ends of inactive title bars, and the first also
   * decides their text. '#7d8f84' in `spruce` weighs about 136, not above 140, so the text is the
   * light '#d8d8d8'. When missing, no inactive variables are set.
   */
  inactiveGrad?: string;
  /** A pointer scheme of the mouse settings. */
  cursor?: string;
  soundScheme?: string;
  /** It comes from a site: offered only once it has been downloaded. */
  fromWeb?: boolean;
  /** Colours of windows; the edges follow from the face. Without them the machine's own. */
  colours?: {
    /**
     * A face weighing 140 or less in `textOn` counts as dark and gets other mixing shares for its
     * edges. '#b9c6b8' weighs about 193 and is light; '#4a4f5c' weighs about 79 and is dark.
     */
    face: string;
    /**
     * When missing, black or white is picked by the weight of the face. A window colour chosen by
     * the user overrides it.
     */
    text?: string;
    /**
     * White when missing. It also fills the inside of option buttons.
     */
    field?: string;
    /**
     * Black when missing, whatever the field is, so a dark `field` needs this too, as in `night`.
     */
    fieldText?: string;
    /**
     * '#000080' when missing, but only once there is a face; without one no scheme variables are
     * set.
     */
    selection?: string;
    /**
     * When missing, chosen by the weight of `selection`: '#1d4a34' weighs about 58 and gets white.
     */
    selectionText?: string;
  };
}

/**
 * Also stands in for an empty active gradient. The default `themeGrad` in settings.ts spells out
 * the same value, so the two have to be changed together.
 */
export const classicGradient = 'linear-gradient(90deg, #000080, #1084d0)';
/**
 * Both colours stay readable in the finished string, and their order decides which end of the
 * title bar each becomes.
 */
const run = (from: string, to: string) => `linear-gradient(90deg, ${from}, ${to})`;

/**
 * The keys are the ids that the settings keep as `themeId`, so renaming one cuts stored settings
 * off from their theme. `classic` is the default and has no `colours`, which leaves the machine's
 * own in place. Entries with `fromWeb` are those that need a download first.
 */
export const themes: Record<string, Theme> = {
  classic: { title: ['Стандартная Orvane', 'Orvane Standard'], bg: '#008080', titleGrad: classicGradient },
  spruce: {
    title: ['Ельник', 'Spruce'],
    bg: '#2f5546',
    titleGrad: run('#1d4a34', '#7fae8c'),
    inactiveGrad: run('#7d8f84', '#b4c2b8'),
    colours: { face: '#b9c6b8', selection: '#1d4a34' },
  },
  lilac: {
    title: ['Сирень', 'Lilac'],
    bg: '#6b5b95',
    titleGrad: run('#4b2e83', '#b49ad8'),
    inactiveGrad: run('#8f86a3', '#c4bdd2'),
    colours: { face: '#cac3d6', selection: '#5b3a94' },
  },
  rose: {
    title: ['Пыльная роза', 'Dusty Rose'],
    bg: '#9c6b70',
    titleGrad: run('#8c3a4c', '#dba3a0'),
    inactiveGrad: run('#a08a88', '#cfbcb8'),
    colours: { face: '#d3c0bb', selection: '#8c3a4c' },
  },
  sand: {
    title: ['Песок', 'Sand'],
    bg: '#a2906a',
    titleGrad: run('#7d4f1c', '#d9b46c'),
    inactiveGrad: run('#9c9278', '#c8bfa4'),
    colours: { face: '#d8cfb6', selection: '#7d4f1c' },
  },
  storm: {
    title: ['Гроза', 'Thunderstorm'],
    bg: '#3a4658',
    titleGrad: run('#27364f', '#7d98bc'),
    inactiveGrad: run('#7f8894', '#b1b9c4'),
    colours: { face: '#b9c0ca', selection: '#2f4a78' },
  },
  maple: {
    title: ['Клён в октябре', 'October Maple'],
    bg: '#7a3b1e',
    titleGrad: run('#9c2f10', '#e8a33d'),
    inactiveGrad: run('#9a8466', '#c9b593'),
    colours: { face: '#dccaa6', selection: '#9c2f10' },
  },
  night: {
    title: ['Ночная смена', 'Night Shift'],
    bg: '#14161c',
    titleGrad: run('#1f4a7a', '#3a3f4c'),
    inactiveGrad: run('#2a2d36', '#3a3f4c'),
    colours: { face: '#4a4f5c', text: '#e8eaf0', field: '#23262e', fieldText: '#dfe3ec', selection: '#3a78b8' },
  },
  contrast: {
    title: ['Контрастная чёрная', 'High Contrast Black'],
    bg: '#000000',
    titleGrad: run('#800080', '#800080'),
    inactiveGrad: run('#008000', '#008000'),
    colours: {
      face: '#000000',
      text: '#ffffff',
      field: '#000000',
      fieldText: '#ffffff',
      selection: '#ffff00',
      selectionText: '#000000',
    },
  },
  wintertale: {
    title: ['Зимняя сказка', 'Winter Tale'],
    bg: '#1c3470',
    wallpaper: 'winter',
    titleGrad: run('#1c3a80', '#a8c8f0'),
    inactiveGrad: run('#8494b0', '#bccadf'),
    colours: { face: '#c6d2e2', selection: '#2a52a0' },
  },
  seabed: {
    title: ['Подводный мир', 'Under the Sea'],
    bg: '#0c4478',
    wallpaper: 'reef',
    titleGrad: run('#063a6a', '#30b0b8'),
    inactiveGrad: run('#6a8c98', '#a4c0c6'),
    colours: { face: '#b4cccc', selection: '#0a5a8a' },
  },
  cosmos: {
    title: ['Космос', 'Outer Space'],
    bg: '#0a0618',
    wallpaper: 'nebula',
    titleGrad: run('#3a0a50', '#e0603c'),
    inactiveGrad: run('#4a4258', '#8a7f98'),
    colours: { face: '#b8b0c4', selection: '#5a1a70' },
  },
  granny: {
    title: ['У бабушки', "Grandma's Flat"],
    bg: '#6a2a30',
    wallpaper: 'carpet',
    titleGrad: run('#78101a', '#c49450'),
    inactiveGrad: run('#94826e', '#c4b49c'),
    colours: { face: '#d8c8a8', selection: '#182f4e' },
  },
  radio: {
    title: ['Радиолюбитель', 'Radio Amateur'],
    bg: '#0b4a34',
    wallpaper: 'board',
    titleGrad: run('#07301f', '#b8a04c'),
    inactiveGrad: run('#74867c', '#a8b6ae'),
    colours: { face: '#bcc4b4', selection: '#0b5a3c' },
  },
  glyphs: {
    title: ['Зелёные знаки', 'Green Glyphs'],
    bg: '#000602',
    wallpaper: 'glyphfall',
    titleGrad: run('#00400f', '#00a838'),
    inactiveGrad: run('#122418', '#24402c'),
    colours: { face: '#1c2a20', text: '#7dff9c', field: '#000a04', fieldText: '#4dff7c', selection: '#007a28' },
  },
  nebulon: {
    title: ['Nebulon', 'Nebulon'],
    bg: '#140a2a',
    wallpaper: 'nebulon',
    titleGrad: run('#3a1068', '#e08a50'),
    inactiveGrad: run('#4c4260', '#8c7f90'),
    colours: { face: '#c2b6c0', selection: '#4a1878' },
    fromWeb: true,
  },
  year2000: {
    title: ['Двухтысячный', 'Year 2000'],
    bg: '#2a0648',
    wallpaper: 'gridsun',
    titleGrad: run('#d81878', '#2878e0'),
    inactiveGrad: run('#7a5c8a', '#a894c0'),
    colours: { face: '#cdbedc', selection: '#c01870' },
    fromWeb: true,
  },
  quicksilver: {
    title: ['Жидкий металл', 'Liquid Metal'],
    bg: '#2a3240',
    wallpaper: 'mercury',
    titleGrad: run('#20262f', '#a8b6ca'),
    inactiveGrad: run('#6c7480', '#a2aab4'),
    colours: { face: '#b6bcc6', selection: '#2c3a52' },
    fromWeb: true,
  },
  denim: {
    title: ['Любимые джинсы', 'Favorite Jeans'],
    bg: '#2e4e84',
    wallpaper: 'jeans',
    titleGrad: run('#1c3058', '#d08438'),
    inactiveGrad: run('#6e7c94', '#b0a894'),
    colours: { face: '#c4c8cc', selection: '#24427a' },
    fromWeb: true,
  },
};
