import { palette } from './icons/palette.ts';
import { type PointerArt, type PointerName, pointerArt } from './pointers/art.ts';
import { dinosaurs } from './pointers/dino.ts';

export type { PointerName } from './pointers/art.ts';
export const pointerNames = Object.keys(pointerArt) as PointerName[];

interface Scheme {
  colours?: Readonly<Record<string, string>>;
  scale?: number;
  /** Pointers with a picture of their own. */
  own?: Partial<Record<string, PointerArt>>;
  /** Light from the upper left. */
  isSolid?: boolean;
}

/** How a pointer scheme changes the pictures. A scheme that is not here uses them as they are. */
const schemes: Readonly<Record<string, Scheme>> = {
  large: { scale: 2 },
  inverted: { colours: { '#': '#fff', o: '#000' } },
  '3d': { colours: { '#': '#00002c', o: '#c8d8ff', light: '#ffffff', shade: '#7088d0' }, isSolid: true },
  dino: { colours: { ...palette, '#': '#003010', o: '#98e070' }, own: dinosaurs },
};
const plainColours: Readonly<Record<string, string>> = { '#': '#000', o: '#fff' };

/** The rows of a picture as marks; where it is solid, what lies at an edge is lit or in the shade. */
function marksOf(rows: string, isSolid: boolean): string[][] {
  const lines = rows
    .trim()
    .split('\n')
    .map((line) => [...line]);
  if (!isSolid) return lines;
  const isEdge = (x: number, y: number) => lines[y]?.[x] !== 'o';
  return lines.map((line, y) =>
    line.map((mark, x) => {
      if (mark !== 'o') return mark;
      if (isEdge(x + 1, y) || isEdge(x, y + 1)) return 'shade';
      return isEdge(x - 1, y) || isEdge(x, y - 1) ? 'light' : mark;
    }),
  );
}

function outlines(marks: readonly string[][]): Map<string, string> {
  const paths = new Map<string, string>();
  marks.forEach((line, y) => {
    for (let x = 0, end = 0; x < line.length; x = end) {
      const mark = line[x] ?? '.';
      while (end < line.length && line[end] === mark) end++;
      if (mark !== '.') paths.set(mark, `${paths.get(mark) ?? ''}M${x} ${y}h${end - x}v1H${x}`);
    }
  });
  return paths;
}

/** The picture of a pointer as markup, and its hot spot. */
export function pointerPicture(name: PointerName, scheme = 'default'): { markup: string; hotSpot: [number, number] } {
  const {
    colours = plainColours,
    scale = 1,
    own,
    isSolid = false,
  } = Object.hasOwn(schemes, scheme) ? schemes[scheme]! : {};
  const { rows, hotSpot } = own?.[name] ?? pointerArt[name];
  const marks = marksOf(rows, isSolid);
  const width = Math.max(...marks.map((line) => line.length));
  const paths = [...outlines(marks)].map(([mark, path]) => `<path fill="${colours[mark]}" d="${path}"/>`);
  const markup =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width * scale}" height="${marks.length * scale}" ` +
    `viewBox="0 0 ${width} ${marks.length}" shape-rendering="crispEdges">${paths.join('')}</svg>`;
  return { markup, hotSpot: [hotSpot[0] * scale, hotSpot[1] * scale] };
}

/** A pointer as the value of `cursor`. */
function pointerImage(name: PointerName, scheme?: string): string {
  const { markup, hotSpot } = pointerPicture(name, scheme);
  return `url("data:image/svg+xml,${encodeURIComponent(markup)}") ${hotSpot.join(' ')}, ${name}`;
}

/**
 * Style sheets ask for the pointers by variables, so that the scheme on the body changes them all. A scheme of the user's
 * own names the built-in one that it was made from as `cursorBase`.
 */
function showScheme(): void {
  const { cursorScheme, cursorBase = cursorScheme } = document.body.dataset;
  for (const name of pointerNames) {
    document.documentElement.style.setProperty(`--cursor-${name}`, pointerImage(name, cursorBase));
  }
}

showScheme();
new MutationObserver(showScheme).observe(document.body, {
  attributeFilter: ['data-cursor-scheme', 'data-cursor-base'],
});
