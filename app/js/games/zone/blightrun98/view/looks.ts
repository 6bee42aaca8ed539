import type { Look } from '#kits/games/figures.ts';

/** One tells them apart by colour, hat and gait, before one sees a face. */
export const looks: Readonly<Record<string, Look>> = {
  novice: { coat: 0x6a6048, trousers: 0x4a4c48, head: 'cap', helmet: 0x3e4438, pack: 0x5a5238, gait: { hunch: 0.1, sway: 1.2 } }, // biome-ignore format: a look
  walker: { coat: 0x4e5440, trousers: 0x3e4038, head: 'hood', helmet: 0x3c4434, pack: 0x4a4430, pouches: 0x3a3424, mask: 0x2e3230 }, // biome-ignore format: a look
  master: { coat: 0x3c4648, trousers: 0x34383a, head: 'hood', helmet: 0x2c3638, pack: 0x3a3a2e, pouches: 0x4a4634, mask: 0x202426, wide: 1.08 }, // biome-ignore format: a look
  bandit: { coat: 0x26262a, trousers: 0x2e3444, head: 'cap', helmet: 0x1c1c20, stripes: 0xb8b8b4, gait: { sway: 1.9, hunch: 0.12 } }, // biome-ignore format: a look
  enforcer: { coat: 0x3a2a22, trousers: 0x24262c, head: 'none', hair: 0x1c1814, skirt: true, collar: 0x8a6a3a, wide: 1.14, gait: { sway: 1.5 } }, // biome-ignore format: a look
  soldier: { coat: 0x5a5e44, spots: 0x3c3a28, trousers: 0x50543e, head: 'm1', helmet: 0x50583c, pouches: 0x5e5a40, gait: { sway: 0.6 } }, // biome-ignore format: a look
  officer: { coat: 0x5a5e48, trousers: 0x44483a, head: 'peak', helmet: 0x565c46, moustache: true, sash: 0x3a2a1c, gait: { sway: 0.4, hunch: -0.08 } }, // biome-ignore format: a look
  vowkeep: { coat: 0x4a4e58, trousers: 0x3a3c42, head: 'm35', helmet: 0x4c525c, mask: 0x2c2e34, pouches: 0x2a2c30, collar: 0xc8b070, gait: { sway: 0.5 } }, // biome-ignore format: a look
  settler: { coat: 0x6e6656, trousers: 0x4c4a44, head: 'fur', helmet: 0x5c4a36, gait: { hunch: 0.14, stride: 0.85 } },
  barterov: { coat: 0x5a4630, trousers: 0x3c3a36, head: 'fur', helmet: 0x4a3a2a, beard: 0x8a7a62, apron: 0x6a6a5a, glasses: true, wide: 1.2, gait: { sway: 1.4 } }, // biome-ignore format: a look
  raya: { coat: 0x8a4a44, trousers: 0x5a4a4a, head: 'scarf', helmet: 0xd8b860, apron: 0xe8e0cc, skin: 0xe0b498, wide: 1.2, skirt: true }, // biome-ignore format: a look
  murashkin: { coat: 0x4a5a4a, trousers: 0x3e4248, head: 'none', hair: 0x7a5a34, beard: 0x7a5a34, collar: 0xa84838 },
  kesha: { coat: 0x7a6a34, trousers: 0x4a4238, head: 'feather', helmet: 0x5a6a3a, stripes: 0xd0c8b0, wide: 1.12, gait: { sway: 1.8 } }, // biome-ignore format: a look
  post4: { coat: 0x54584a, trousers: 0x44463c, head: 'm1', helmet: 0x5a5e48, pouches: 0x3a3a2a, moustache: true, gait: { hunch: -0.06, sway: 0.4 } }, // biome-ignore format: a look
  klava: { coat: 0x34507a, trousers: 0x3a3a44, head: 'beret', helmet: 0x2c4468, skin: 0xe0b498, hair: 0xb07838, collar: 0xe8e4dc, skirt: true, glasses: true }, // biome-ignore format: a look
  artist: { coat: 0x6a5a78, trousers: 0x4a4438, head: 'beret', helmet: 0x8a3a34, beard: 0x4a3a2a, collar: 0xd8a040, gait: { sway: 1.6, stride: 0.7 } }, // biome-ignore format: a look
  colander: {
    coat: 0x6a6a50,
    trousers: 0x4a4c48,
    head: 'm35',
    helmet: 0xd8dcd8,
    apron: 0xd8dce0,
    gait: { hunch: 0.2 },
  },
  shpala: { coat: 0x40504a, trousers: 0x34383a, head: 'hood', helmet: 0x344440, pack: 0x3a3a2e, wide: 0.94, skin: 0xd0a080, gait: { stride: 1.25, hunch: 0.1 } }, // biome-ignore format: a look
  lopukh: { coat: 0x4a6a3a, trousers: 0x4a4a34, head: 'hat', helmet: 0x6a7a3a, collar: 0x88a050, beard: 0x6a5a3a },
  quillan: { coat: 0x6a5a44, trousers: 0x54483a, head: 'cap', helmet: 0x4a3a2a, glasses: true, collar: 0xc8a850, sash: 0x2a2018, moustache: true }, // biome-ignore format: a look
  tariff: { coat: 0x7a1e24, trousers: 0x24242a, head: 'hat', helmet: 0x1c1c20, collar: 0xd8b050, moustache: true, skirt: true, wide: 1.16, gait: { sway: 1.3, hunch: -0.06 } }, // biome-ignore format: a look
  babushka: { coat: 0x5a4a5a, trousers: 0x3a3438, head: 'scarf', helmet: 0xb04a50, skin: 0xd8b098, skirt: true, wide: 1.1, apron: 0x8a8a9a }, // biome-ignore format: a look
  miller: {
    coat: 0xd8d0bc,
    trousers: 0x8a8270,
    head: 'cap',
    helmet: 0xe0dac8,
    apron: 0xf0ece0,
    beard: 0xb0a890,
    wide: 1.12,
  },
  marrik: { coat: 0x2c3a54, trousers: 0x2c2e38, head: 'peak', helmet: 0x2c3a54, glasses: true, sleeves: 0x1c1c20, collar: 0xd8d4c4, gait: { hunch: 0.16 } }, // biome-ignore format: a look
  pelka: { coat: 0xa86a30, trousers: 0x3e4248, head: 'hood', helmet: 0xb87434, glasses: true, gait: { sway: 2 } },
  lom1: { coat: 0xb07830, trousers: 0x4a4438, head: 'm1', helmet: 0xd8a830, beard: 0x5a3a24, wide: 1.15 },
  lom2: { coat: 0xb07830, trousers: 0x4a4438, head: 'm1', helmet: 0xd8642c, hair: 0x8a4a24, wide: 1.05 },
  ustav: { coat: 0x3e434e, trousers: 0x34363c, head: 'peak', helmet: 0x3e434e, skirt: true, collar: 0xc8b070, beard: 0x9a9a94, gait: { sway: 0.3, hunch: -0.1 } }, // biome-ignore format: a look
  watchman: {
    coat: 0x54584e,
    trousers: 0x44443c,
    head: 'fur',
    helmet: 0x6a5a44,
    beard: 0xd8d4c8,
    hair: 0xd8d4c8,
    skirt: true,
  },
  // Those who are no longer people.
  hush: { coat: 0x3e4a3c, trousers: 0x343c34, head: 'none', hair: 0x2a322a, skin: 0x7a8a74, boots: 0x5a6a54, gait: { hunch: 0.35, stride: 1.2, sway: 0.5 } }, // biome-ignore format: a look
  postman: { coat: 0x243454, trousers: 0x1e2a40, head: 'peak', helmet: 0x1e2c4a, skin: 0xc8c8c0, collar: 0xe8e4dc, sash: 0x6a4a2a, pack: 0x7a5a34, gait: { sway: 0, hunch: -0.04 } }, // biome-ignore format: a look
};
