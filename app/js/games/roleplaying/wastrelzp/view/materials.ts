/** Layers of the pictures that surfaces are painted with, in their order. */
// biome-ignore format: one to a line would be a long list of nothing
export const MATERIALS = [
  'glow', 'concrete', 'plasterYellow', 'plasterGrey', 'plasterWhite', 'panel', 'brickRed', 'brickWhite',
  'asphalt', 'paving', 'dirtRoad', 'roofTar', 'roofTin', 'slate', 'thatch', 'wood', 'logs', 'wallpaper', 'parquet',
  'lino', 'tile', 'carpet', 'corrugated', 'metalGrey', 'rust', 'paintGreen', 'paintRed', 'robotPaint', 'gunMetal',
  'gunWood', 'leather', 'rubber', 'glass', 'cloth', 'canvas', 'awning', 'granite', 'debris', 'sandbag', 'bark',
  'skin', 'hair', 'fur', 'feather', 'shell', 'slag', 'knit', 'checked', 'striped', 'embroidery',
] as const;
export type MaterialName = (typeof MATERIALS)[number];
/** The id of each surface as corners carry it. */
export const MAT = Object.fromEntries(MATERIALS.map((name, at) => [name, at])) as Record<MaterialName, number>;

export const FACADE_KEYS = [
  'morvelRed',
  'morvelWhite',
  'modern',
  'panel',
  'balcony',
  'stalin',
  'shop',
  'hata',
  'works',
  'door',
] as const;
export const FACADE0 = 64;
export const facade = (key: string): number => FACADE0 + FACADE_KEYS.indexOf(key as (typeof FACADE_KEYS)[number]);

export const FOLIAGE_KEYS = [
  'willow',
  'poplar',
  'oak',
  'acacia',
  'pine',
  'maple',
  'chestnut',
  'apricot',
  'grass',
  'reed',
] as const;
export const FOLIAGE0 = 80;
export const FOLIAGE = Object.fromEntries(FOLIAGE_KEYS.map((key, at) => [key, at])) as Record<
  (typeof FOLIAGE_KEYS)[number],
  number
>;

export const FACE0 = 96;
/** Faces of people come first, then what is written on signs. */
export const FACES = 40;
export const SIGN_LAYER0 = FACES;
export const SIGN_SHEETS = 24;

export const material = (name: string): number => MAT[name as MaterialName] ?? MAT.concrete;
