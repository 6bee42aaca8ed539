/*
 * Keeps the colours and features from which the small figures are painted, and finds the right set
 * for an id. An id with an entry in the table uses that. Otherwise the portrait data of a stranger
 * is translated into the same form, and if there is none either, the thug's look is used. Before
 * that, a caller can have the look's name adjusted to the state of the game, which so far concerns
 * one figure and her cap.
 */
import type { State } from '../../rules/state.ts';
import { wornBy } from '../../rules/story.ts';
import type { Person } from '../art/people.ts';
import { stranger } from '../art/strangers.ts';

/** The colours of a small figure, and what makes it different from others. */
export interface PixLook {
  /** Outline, skin, light skin, hair, cloth, light cloth, dark cloth, boots. */
  o: string;
  /**
   * The main tone of the face and hands; the lighter one below is only laid on in places.
   */
  S: string;
  s: string;
  H: string;
  C: string;
  c: string;
  /**
   * Also serves as trim, for helmets, caps and the belt line, so it need not be a darker shade of
   * the cloth.
   */
  D: string;
  B: string;
  /**
   * Having this draws the strands. The light colour appears only in their first two rows.
   */
  tails?: readonly [skin: string, light: string];
  /**
   * Hairstyles such as bun and braids share this field with real hats, so a figure has one or the
   * other. A new name needs a drawing in both the fight and the field tables, or nothing is shown.
   */
  hat?: 'helmet' | 'cap' | 'hood' | 'bun' | 'kerchief' | 'spikes' | 'tuft' | 'braids' | 'lamp' | 'knot' | 'knitted';
  /**
   * Painted in the colour of the hair.
   */
  beard?: boolean;
  /** Broader and taller. */
  big?: number;
  /**
   * Takes height away only. In a fight a small figure that is also big still gets the wider trunk.
   */
  small?: boolean;
  /**
   * The fight skirt widens row by row, with every fourth row dark; the field one is a plain block.
   */
  skirt?: boolean;
  /**
   * The colour, and by being there also the switch. On the field it hides the buttons and is not
   * seen from behind.
   */
  apron?: string;
}

const o = '#1a141c';
/**
 * Stands apart from the table so that the entry with the cap can spread it and change nothing but
 * the hat.
 */
const ciriel: PixLook = {
  o,
  S: '#d9a583',
  s: '#f0c8a4',
  H: '#27565e',
  C: '#7a8a4e',
  c: '#a8b46c',
  D: '#54643a',
  B: '#6c4430',
  tails: ['#4f9a96', '#8ad0c0'],
};
/**
 * The keys are the ids that lookOf takes. The thug has to stay, being the last resort for unknown
 * ids. The prisoner looks bald because his hair has the colour of his skin.
 */
export const LOOKS: Readonly<Record<string, PixLook>> = {
  ciriel,
  ciriel_cap: { ...ciriel, hat: 'knitted' },
  shade: {
    o,
    S: '#6c7c9c',
    s: '#a4b4d0',
    H: '#34406c',
    C: '#4c5c8c',
    c: '#8494c0',
    D: '#344068',
    B: '#2c345c',
    tails: ['#7c94c8', '#c4d4f4'],
  },
  haldi: {
    o,
    S: '#c98a66',
    s: '#e4ac84',
    H: '#b4aca4',
    C: '#a4523c',
    c: '#cc7a58',
    D: '#7a3830',
    B: '#4c342c',
    hat: 'bun',
    big: 1,
    skirt: true,
    apron: '#f0e4c8',
  },
  dremm: {
    o,
    S: '#b98c74',
    s: '#d0a488',
    H: '#3c3434',
    C: '#5c6470',
    c: '#828c98',
    D: '#3e444e',
    B: '#2c2a30',
    big: 1,
  },
  pimmo: {
    o,
    S: '#a8b46c',
    s: '#c8d48c',
    H: '#c86c34',
    C: '#8c6a2c',
    c: '#b8924c',
    D: '#64481f',
    B: '#5c3c2c',
    hat: 'tuft',
    small: true,
  },
  kestor: { o, S: '#e2b492', s: '#f8d4b4', H: '#d8b05c', C: '#e0dccc', c: '#f8f4e8', D: '#4a6a9c', B: '#4c3c34' },
  mirval: {
    o,
    S: '#8c5c4c',
    s: '#ac7c64',
    H: '#d05a30',
    C: '#6c4434',
    c: '#946450',
    D: '#482c26',
    B: '#2c2424',
    hat: 'spikes',
  },
  brannock: {
    o,
    S: '#cfa07e',
    s: '#e4bc98',
    H: '#d8d4c8',
    C: '#5c6c50',
    c: '#84946c',
    D: '#3e4c38',
    B: '#6c5440',
    beard: true,
    skirt: true,
    big: 1,
  },
  niarel: {
    o,
    S: '#c4a088',
    s: '#dcbca0',
    H: '#c8ccc0',
    C: '#7c9468',
    c: '#a8bc8c',
    D: '#566c4a',
    B: '#5c4c3c',
    tails: ['#94a888', '#c4d0b0'],
    skirt: true,
  },
  yunna: {
    o,
    S: '#d89c74',
    s: '#f0bc90',
    H: '#7c4428',
    C: '#d8c8a0',
    c: '#f0e4c4',
    D: '#b8603c',
    B: '#6c4430',
    hat: 'braids',
    small: true,
    skirt: true,
  },
  grusk: {
    o,
    S: '#a05c4c',
    s: '#c07c64',
    H: '#2c2024',
    C: '#6c6a74',
    c: '#9c9aa4',
    D: '#b8483c',
    B: '#34323c',
    hat: 'knot',
    big: 2,
  },
  vorrak: {
    o,
    S: '#b9a0a4',
    s: '#d4bcc0',
    H: '#38304c',
    C: '#44385c',
    c: '#6c5c88',
    D: '#c8a45c',
    B: '#241c34',
    tails: ['#6c5c8c', '#a494c0'],
    big: 1,
    skirt: true,
  },
  drakhun: {
    o,
    S: '#9c7068',
    s: '#bc8c80',
    H: '#302834',
    C: '#5c5468',
    c: '#8c849c',
    D: '#8c3a3a',
    B: '#2c2834',
    hat: 'helmet',
    big: 1,
  },
  guard: {
    o,
    S: '#c89878',
    s: '#e0b494',
    H: '#443430',
    C: '#5c6c84',
    c: '#8494ac',
    D: '#3c485c',
    B: '#2c2c34',
    hat: 'helmet',
  },
  officer: {
    o,
    S: '#d0a488',
    s: '#e8c0a0',
    H: '#7c7880',
    C: '#544868',
    c: '#7c6c94',
    D: '#d8b05c',
    B: '#2c2430',
    hat: 'cap',
  },
  miner: {
    o,
    S: '#a87458',
    s: '#c49070',
    H: '#241c1c',
    C: '#8c6a44',
    c: '#b48c5c',
    D: '#644a30',
    B: '#34281f',
    hat: 'lamp',
    beard: true,
  },
  boy: {
    o,
    S: '#d8a07c',
    s: '#f0bc98',
    H: '#5c3c28',
    C: '#6c8c94',
    c: '#8cb0b4',
    D: '#4c6470',
    B: '#5c4434',
    small: true,
    hat: 'cap',
  },
  raider: {
    o,
    S: '#b08468',
    s: '#cc9c7c',
    H: '#3c3030',
    C: '#7c4c44',
    c: '#a46c5c',
    D: '#54342f',
    B: '#2c2220',
    hat: 'hood',
  },
  robber: {
    o,
    S: '#b48c74',
    s: '#cca48c',
    H: '#443c38',
    C: '#8c7864',
    c: '#b09c84',
    D: '#645444',
    B: '#3c322c',
    hat: 'hood',
  },
  thug: {
    o,
    S: '#c49474',
    s: '#dcb090',
    H: '#5c4434',
    C: '#5c7468',
    c: '#80988c',
    D: '#3c5048',
    B: '#34302c',
    hat: 'kerchief',
  },
  footman: { o, S: '#dcb49c', s: '#f4d0b8', H: '#e8e0d0', C: '#8c2c44', c: '#b84c64', D: '#d8b05c', B: '#241c24' },
  prisoner: { o, S: '#cca084', s: '#e4bc9c', H: '#cca084', C: '#a8a89c', c: '#dcdcd0', D: '#5c606c', B: '#4c4840' },
  inmate: {
    o,
    S: '#a87c60',
    s: '#c49878',
    H: '#b8b4ac',
    C: '#a8a89c',
    c: '#dcdcd0',
    D: '#5c606c',
    B: '#4c4840',
    beard: true,
  },
  traveller: {
    o,
    S: '#cc9c7c',
    s: '#e4b898',
    H: '#6c4a34',
    C: '#5c6c4c',
    c: '#84986c',
    D: '#445038',
    B: '#3c3028',
    hat: 'cap',
  },
  redhead: {
    o,
    S: '#e4b898',
    s: '#f8d8b8',
    H: '#c8602c',
    C: '#4c7468',
    c: '#74a08c',
    D: '#345448',
    B: '#3c2c28',
    hat: 'braids',
    skirt: true,
    small: true,
  },
  lady: {
    o,
    S: '#d8b098',
    s: '#f0ccb0',
    H: '#4c3830',
    C: '#7c4c64',
    c: '#a87490',
    D: '#5c3448',
    B: '#2c2428',
    hat: 'bun',
    skirt: true,
  },
  oldman: {
    o,
    S: '#cca080',
    s: '#e0b898',
    H: '#c8c4bc',
    C: '#7c6c5c',
    c: '#a08c78',
    D: '#5c4c40',
    B: '#443830',
    beard: true,
  },
  oldwoman: {
    o,
    S: '#c89c80',
    s: '#dcb498',
    H: '#d8d4cc',
    C: '#4c7084',
    c: '#7494a4',
    D: '#34505f',
    B: '#443830',
    hat: 'kerchief',
    skirt: true,
  },
};

/**
 * Only these hairstyles can be told apart at this size. Another style gives undefined, and the
 * figure simply has hair.
 */
const hats: Readonly<Record<string, PixLook['hat']>> = { bun: 'bun', kerchief: 'kerchief', braids: 'braids' };

/** The small figure of a face that was painted first. */
function after({ skin, shadow, hair, style, build, lashes, beard, hat, scale, clothes, cloth }: Person): PixLook {
  // The order matters: dark comes before light here, while PixLook lists them the other way round.
  const [base, dark, light, trim] = cloth;
  // Whatever hat the portrait has becomes a cap, and it hides the hairstyle.
  const worn = hat ? 'cap' : hats[style];
  // The portrait's shadow becomes the main skin and its skin the light one. A build of 1.2 gives
  // big 1, while 1.1 gives 0; 2 is never reached here. The conditional spreads leave a key out
  // altogether when its condition fails.
  return {
    o,
    S: shadow,
    s: skin,
    H: style === 'bald' ? skin : hair,
    C: base,
    c: light,
    D: dark,
    B: '#443830',
    big: Number(build > 1.1),
    ...(worn && { hat: worn }),
    ...(beard === 'full' && { beard: true }),
    ...(scale && { small: true }),
    ...(lashes && { skirt: true }),
    ...(clothes === 'apron' && { apron: trim }),
  };
}

/** Whoever has no part of his own looks on the map as he does in a talk: his name is his look. */
export function lookOf(id: string): PixLook {
  // The table comes first, so an entry there overrides a stranger's portrait of the same name.
  const known = LOOKS[id];
  if (known) return known;
  const face = stranger(id);
  // A translated look is a new object on each call, unlike the shared ones from the table.
  return face ? after(face) : LOOKS.thug!;
}

/** Small figures wear what their portraits do, where it can be seen. */
export const lookNow = (state: State, look: string): string =>
  look === 'ciriel' && wornBy(state, look) === 'cap' ? 'ciriel_cap' : look;
