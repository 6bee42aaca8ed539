/*
 * Holds a table of ready-made surroundings from which a level takes one by name, as the railway
 * yard takes overcast and the village noon. Each entry is merged from small groups for ground, sky
 * and light, and no key comes twice within an entry, so their order does not matter. Checking with
 * satisfies keeps the exact names, so a misspelt weather is a type error, while each entry must
 * still fit Environment. Sight stays well below the far fog number throughout, 38 against 230 at
 * noon.
 */
import type { Environment } from '../rules/records.ts';

/**
 * Shared by night, dusk, overcast, noon and dawn, so a change here recolours five weathers at
 * once. Snow, forest and tunnels bring their own ground.
 */
const green = { grassCol: [0.26, 0.33, 0.17], dirtCol: [0.36, 0.29, 0.2] } as const;

/** What sky, light and ground look like, and how far one sees. */
export const weather = {
  night: {
    ...green,
    ...{ sky: [0x0a1426, 0x24344e], fog: [25, 120], stars: true, sight: 23 },
    ...{ sun: [0.35, -0.8, 0.5], sunCol: [0.34, 0.42, 0.6], above: [0.3, 0.36, 0.5], below: [0.13, 0.15, 0.2] },
  },
  dusk: {
    ...green,
    ...{ sky: [0x2a3350, 0xb06a48], fog: [35, 170], sight: 32 },
    ...{ sun: [0.75, -0.35, -0.5], sunCol: [0.95, 0.55, 0.32], above: [0.42, 0.42, 0.55], below: [0.26, 0.2, 0.2] },
  },
  overcast: {
    ...green,
    ...{ sky: [0x8894a0, 0xc0c4c0], fog: [40, 190], sight: 36 },
    ...{ sun: [0.3, -0.9, 0.3], sunCol: [0.5, 0.5, 0.48], above: [0.62, 0.65, 0.68], below: [0.36, 0.35, 0.32] },
  },
  snow: {
    ...{ grassCol: [0.72, 0.75, 0.8], dirtCol: [0.55, 0.54, 0.55], snow: true },
    ...{ sky: [0x7888a4, 0xd0d4dc], fog: [20, 115], sight: 28 },
    ...{ sun: [-0.5, -0.5, 0.6], sunCol: [0.62, 0.58, 0.52], above: [0.5, 0.56, 0.68], below: [0.4, 0.42, 0.48] },
  },
  noon: {
    ...green,
    ...{ sky: [0x5e90c4, 0xd4dcd8], fog: [60, 230], sight: 38 },
    ...{ sun: [-0.45, -0.75, -0.4], sunCol: [0.98, 0.92, 0.76], above: [0.5, 0.56, 0.64], below: [0.34, 0.31, 0.25] },
  },
  forest: {
    ...{ grassCol: [0.2, 0.27, 0.13], dirtCol: [0.3, 0.24, 0.16] },
    ...{ sky: [0x7c9098, 0xb4bea8], fog: [16, 95], sight: 32 },
    ...{ sun: [0.5, -0.6, -0.45], sunCol: [0.75, 0.72, 0.5], above: [0.42, 0.5, 0.46], below: [0.24, 0.26, 0.18] },
  },
  tunnels: {
    ...{ grassCol: [0.26, 0.27, 0.22], dirtCol: [0.3, 0.28, 0.25] },
    ...{ sky: [0x2a2e34, 0x50545a], fog: [14, 85], sight: 27, hearing: 0.3 },
    ...{ sun: [0.2, -1, 0.2], sunCol: [0.16, 0.17, 0.2], above: [0.34, 0.35, 0.38], below: [0.24, 0.24, 0.25] },
  },
  dawn: {
    ...green,
    ...{ sky: [0x46587c, 0xe8a880], fog: [28, 165], sight: 33 },
    ...{ sun: [-0.8, -0.32, 0.4], sunCol: [1, 0.68, 0.45], above: [0.46, 0.46, 0.58], below: [0.28, 0.24, 0.24] },
  },
} satisfies Record<string, Environment>;
