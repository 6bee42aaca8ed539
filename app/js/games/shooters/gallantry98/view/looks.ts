/**
 * Describes how the game's people are dressed and how they carry themselves, purely as data. A
 * `Look` holds colours as 0xRRGGBB numbers, a kind of headgear, some yes-or-no features and a
 * gait, and `looks` files one under each name. Only coat and trousers are required, so whoever
 * reads an entry has to cope with any other field being absent. The read-only type covers the
 * table itself, not the fields inside an entry.
 */
export interface Look {
  coat: number;
  trousers: number;
  /**
   * Optional by type, though each entry below sets it. Bare heads say 'none' outright, as the
   * clerk's does, so that value and a missing field are not the same.
   */
  head?: 'm35' | 'm1' | 'peak' | 'cap' | 'sailor' | 'beret' | 'feather' | 'fur' | 'scarf' | 'hat' | 'hood' | 'none';
  /**
   * Colours whatever is worn on the head, not helmets alone: marta has it with a scarf, the miller
   * with a cap. Entries with 'none' leave it out, and so do some with 'm35'.
   */
  helmet?: number;
  skin?: number;
  hair?: number;
  boots?: number;
  /**
   * For sleeves unlike the coat, such as the clerk's pale ones on a darker coat.
   */
  sleeves?: number;
  gloves?: number;
  belt?: number;
  collar?: number;
  pack?: number;
  pouches?: number;
  /** Of a camouflage smock. */
  spots?: number;
  stripes?: number;
  apron?: number;
  sash?: number;
  mask?: number;
  /**
   * A colour of its own, while the moustache below is only a yes or no. The grandad repeats his
   * hair colour here to make the two match.
   */
  beard?: number;
  moustache?: boolean;
  glasses?: boolean;
  /** A coat down to the knees. */
  skirt?: boolean;
  /**
   * Not a colour like its neighbours but a number near 1: 1.14 for stahl, 1.12 for the miller.
   */
  wide?: number;
  /**
   * Each part may be missing by itself. In the table sway runs from 0.5 to 1.9, stride from 0.7 to
   * 1.15, and hunch from -0.08 to 0.24; the officer's is the negative one.
   */
  gait?: { sway?: number; hunch?: number; stride?: number };
}

/** One tells them apart by colour, hat and gait, before one sees a face. */
export const looks: Readonly<Record<string, Look>> = {
  sentry: {
    coat: 0x5c6656,
    trousers: 0x4c5248,
    head: 'm35',
    skirt: true,
    pouches: 0x2a2018,
    gait: { sway: 0.7, hunch: 0.08 },
  },
  emil: {
    ...{
      coat: 0x5c6656,
      trousers: 0x4c5248,
      head: 'm35',
      skirt: true,
      glasses: true,
      collar: 0xb04838,
      hair: 0xc08040,
    },
    gait: { sway: 1.5, hunch: 0.16, stride: 0.8 },
  },
  rifleman: { coat: 0x667058, trousers: 0x5a5c4c, head: 'm35', pack: 0x5e5038, pouches: 0x2a2018 },
  gunner: {
    coat: 0x70705a,
    trousers: 0x50523f,
    head: 'm35',
    helmet: 0x5a5a44,
    pouches: 0x6a6244,
    moustache: true,
    gait: { stride: 1.15 },
  },
  officer: {
    coat: 0x74786e,
    trousers: 0x3c4048,
    head: 'peak',
    helmet: 0x74786e,
    collar: 0x2c4a3c,
    moustache: true,
    sash: 0x3a2a18,
    gait: { sway: 0.5, hunch: -0.08 },
  },
  stahl: {
    coat: 0x26292e,
    trousers: 0x202328,
    head: 'm35',
    helmet: 0x1c1e22,
    mask: 0x34383e,
    gloves: 0x141414,
    pouches: 0x3c4046,
    wide: 1.14,
    gait: { sway: 1.3, hunch: 0.05, stride: 1.1 },
  },
  sailor: {
    coat: 0xdcdcd4,
    stripes: 0x2c4470,
    trousers: 0x24304a,
    head: 'sailor',
    helmet: 0xe4e4dc,
    gait: { sway: 1.9 },
  },
  alpine: {
    coat: 0xd4d6d4,
    trousers: 0x74786c,
    head: 'feather',
    helmet: 0x8a8e80,
    pack: 0x6a5238,
    skin: 0xc88c6c,
    gait: { hunch: 0.14, stride: 0.85 },
  },
  ranger: {
    coat: 0x5e6238,
    spots: 0x3a2c1c,
    trousers: 0x4c4e38,
    head: 'm35',
    helmet: 0x4c5030,
    mask: 0x4a4c34,
    gait: { hunch: 0.18 },
  },
  tanker: { coat: 0x1e1e22, trousers: 0x1e1e22, head: 'cap', helmet: 0x1e1e22, collar: 0xb08898, gait: { sway: 0.8 } },
  clerk: {
    coat: 0x8a8468,
    trousers: 0x54503e,
    head: 'none',
    hair: 0x8a6a3a,
    glasses: true,
    sleeves: 0xd8d4c4,
    gait: { hunch: 0.12, stride: 0.8 },
  },
  worker: {
    coat: 0x7c7a72,
    trousers: 0x5e5a52,
    head: 'cap',
    helmet: 0x62605a,
    skin: 0xb8907a,
    boots: 0x4a3c30,
    gait: { hunch: 0.2, stride: 0.7, sway: 0.6 },
  },
  prisoner: {
    coat: 0x8a7e64,
    trousers: 0x5a5444,
    head: 'none',
    hair: 0x2c2018,
    skin: 0xc89a80,
    gait: { hunch: 0.14, stride: 0.8 },
  },
  agent: {
    coat: 0x4a4036,
    trousers: 0x2e2c30,
    head: 'hat',
    helmet: 0x3a332c,
    skirt: true,
    collar: 0xc8b890,
    gait: { sway: 0.7 },
  },
  miller: {
    coat: 0xd8d0bc,
    trousers: 0x8a8270,
    head: 'cap',
    helmet: 0xe0dac8,
    apron: 0xf0ece0,
    beard: 0xb0a890,
    wide: 1.12,
    gait: { sway: 1.4 },
  },
  friend: { coat: 0x54483a, trousers: 0x3c4048, head: 'beret', helmet: 0x22262e, pouches: 0x4a3a24, collar: 0x8a3a30 },
  marta: {
    coat: 0x7a3c3c,
    trousers: 0x4a4036,
    head: 'scarf',
    helmet: 0xc8a040,
    skin: 0xe0b498,
    hair: 0x6a3a1c,
    pouches: 0x4a3a24,
    gait: { sway: 1.2 },
  },
  grandad: {
    coat: 0x5a5848,
    trousers: 0x4a4438,
    head: 'fur',
    helmet: 0x6a543c,
    beard: 0xd8d4c8,
    hair: 0xd8d4c8,
    gait: { hunch: 0.24, stride: 0.75 },
  },
  comrade: { coat: 0x6a6a48, trousers: 0x5c5a40, head: 'm1', helmet: 0x4c5234, pouches: 0x7a7250, pack: 0x6a6244 },
  professor: {
    coat: 0x4c4a58,
    trousers: 0x34323c,
    head: 'none',
    hair: 0xd0ccc4,
    glasses: true,
    moustache: true,
    skirt: true,
    gait: { hunch: 0.2, stride: 0.75 },
  },
};
