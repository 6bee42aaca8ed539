/*
 * Lists surface looks by number and finds the number for an id. The table becomes `STYLES` in its
 * own order, and the reverse map is built from that list right after, so the two cannot disagree.
 */
import { rows } from '../rules/core.ts';

interface Style {
  id: string;
  pattern: string;
  colour: string;
  /** Tiles that one picture of the pattern covers. */
  size: number;
}

/** Surfaces of houses. The order is frozen, since floors and walls name them by number. */
const text = `
none|plain|#ffffff|1
plaster|plaster|#ece4d2|2
white|siding|#f2efe6|1
yellow|siding|#efd68a|1
blue|siding|#9dbfd6|1
green|siding|#b4cda0|1
mint|siding|#b8dccb|1
pink|siding|#ecc2bb|1
red|siding|#b9594a|1
cream|plaster|#f1e3c2|2
brick|brick|#c77f64|1.4
stone|stone|#b9b4a8|2
cap|plain|#d9d2c2|1
band|plain|#f6f2e8|1
trim|plain|#faf7ef|1
foundation|stone|#a39d92|2
gravel|gravel|#c9c2b2|2
step|wood|#a4774a|1
slate|shingles|#6f7c8c|1.6
redroof|shingles|#b4563f|1.6
copper|shingles|#6f9c86|1.6
brownroof|shingles|#8b6a50|1.6
flatroof|gravel|#8e8a84|2
paper1|stripes|#e9d9b4|1
paper2|floral|#dfe6d0|1.3
paper3|dots|#d3e2ea|1
paper4|stripes|#e7cfc6|1
paper5|plain|#cfdcc8|1
paper6|plaid|#e3d7c6|1.4
paper7|plain|#e6c9a4|1
paper8|floral|#e9dcea|1.3
tilewall|tiles|#d6e8ee|.7
tilewall2|tiles|#e6e2d0|.7
wood1|boards|#c58f58|2
wood2|boards|#9a6940|2
wood3|boards|#dab880|2
wood4|boards|#7a4f33|2
tile1|checker|#e8e4da|1
tile2|checker|#bcd3da|1
tile3|tiles|#cfd6cf|1
carpet1|carpet|#a9bfa4|2
carpet2|carpet|#c9a2a0|2
carpet3|carpet|#93abc4|2
carpet4|carpet|#d3bd94|2
doorwood|wood|#8a5a34|1
glass|glass|#9fc4d4|1
glasslit|glass|#ffdf9a|1
dark|plain|#4a4642|1
turf|carpet|#6aa84c|2
turf2|carpet|#5c9a42|2
`;

export const STYLES: readonly Style[] = rows(text).map(([id, pattern, colour, size]) => ({
  id: id!,
  pattern: pattern!,
  colour: colour!,
  size: Number(size),
}));
/**
 * Positions count from 0: `none` is 0, `plaster` 1, `white` 2. A row put in between would shift
 * the ones after it, so new ones belong at the end.
 */
const numbers = new Map(STYLES.map(({ id }, at) => [id, at]));
/**
 * An unknown id gives 0, the plain white `none`, and no error, so a misspelt name goes unnoticed
 * until somebody sees the surface.
 */
export const styleOf = (id: string): number => numbers.get(id) ?? 0;
