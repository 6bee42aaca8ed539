/** What lies under the wheels; the numbers are kept in rasters. */
export const PAVE = 1;
export const ASPHALT = 2;
export const COBBLE = 3;
export const DIRT = 4;
export const GRAVEL = 5;
export const GRASS = 6;
export const SAND = 7;
/**
 * Zero means that a raster cell nobody has written reads as water.
 */
export const WATER = 0;

export interface RoadKind {
  /** Half the width of the carriageway, and the width of a pavement. */
  hw: number;
  /**
   * Zero where the road has no pavement, as on highways and tracks.
   */
  side: number;
  tex: string;
  /**
   * One of the surface numbers above; the tex name is separate, so two roads may share a picture
   * and still differ in width or rank.
   */
  surf: number;
  /** For priority at junctions. */
  rank: number;
  /** Metres between lamps. */
  lamps?: number;
}

/**
 * The check against RoadKind keeps the literal keys, so RoadName below is a union of just these
 * names and grows with each new entry. The avenue's hw of 7.4 makes a carriageway 14.8 metres
 * wide. Kinds without lamps leave the field undefined.
 */
export const ROADS = {
  ave: { hw: 7.4, side: 3.6, tex: 'road4', surf: ASPHALT, rank: 3, lamps: 34 },
  str: { hw: 4.5, side: 2.8, tex: 'road2', surf: ASPHALT, rank: 2, lamps: 32 },
  lane: { hw: 3.3, side: 1.6, tex: 'lane', surf: ASPHALT, rank: 1, lamps: 44 },
  cobble: { hw: 3.5, side: 2, tex: 'cobble', surf: COBBLE, rank: 1, lamps: 26 },
  setts: { hw: 5, side: 3, tex: 'cobble', surf: COBBLE, rank: 2, lamps: 28 },
  highway: { hw: 7.4, side: 0, tex: 'road4', surf: ASPHALT, rank: 3, lamps: 46 },
  country: { hw: 4.2, side: 0, tex: 'road2', surf: ASPHALT, rank: 2 },
  gravel: { hw: 3, side: 0, tex: 'gravel', surf: GRAVEL, rank: 0 },
  dirt: { hw: 2.8, side: 0, tex: 'dirt', surf: DIRT, rank: 0 },
  sand: { hw: 3, side: 0, tex: 'sandtrack', surf: SAND, rank: 0 },
  grass: { hw: 2.6, side: 0, tex: 'grasstrack', surf: GRASS, rank: 0 },
  track: { hw: 6, side: 0, tex: 'track', surf: ASPHALT, rank: 1 },
} as const satisfies Record<string, RoadKind>;
export type RoadName = keyof typeof ROADS;

export type Style =
  | 'hansa'
  | 'jugend'
  | 'wood'
  | 'panel'
  | 'villa'
  | 'industry'
  | 'port'
  | 'garden'
  | 'airport'
  | 'woods'
  | 'meadow'
  | 'island';
