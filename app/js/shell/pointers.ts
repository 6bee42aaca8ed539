import { type PointerArt, type PointerName, pointerArt } from './pointers/art.ts';

/** How a pointer scheme changes the pictures. A scheme that is not here uses them as they are. */
const schemes: Record<string, { colours?: Record<string, string>; scale?: number }> = {
  large: { scale: 2 },
  inverted: { colours: { '#': '#fff', o: '#000' } },
  '3d': { colours: { '#': '#004', o: '#cdf' } },
};
const plainColours: Record<string, string> = { '#': '#000', o: '#fff' };

/** A pointer as the value of `cursor`. */
export function pointerImage(name: PointerName, scheme = 'default'): string {
  const { rows, hotSpot }: PointerArt = pointerArt[name];
  const { colours = plainColours, scale = 1 } = schemes[scheme] ?? {};
  const lines = rows.trim().split('\n');
  const width = Math.max(...lines.map((line) => line.length));
  const paths = Object.entries(colours).map(([mark, colour]) => {
    const runs = lines.flatMap((line, y) =>
      [...line.matchAll(new RegExp(`${mark}+`, 'g'))].map(
        (run) => `M${run.index} ${y}h${run[0].length}v1H${run.index}`,
      ),
    );
    return `<path fill="${colour}" d="${runs.join('')}"/>`;
  });
  const picture =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width * scale}" height="${lines.length * scale}" ` +
    `viewBox="0 0 ${width} ${lines.length}" shape-rendering="crispEdges">${paths.join('')}</svg>`;
  const [x, y] = hotSpot.map((at) => at * scale);
  return `url("data:image/svg+xml,${encodeURIComponent(picture)}") ${x} ${y}, ${name}`;
}

/** Style sheets ask for the pointers by variables, so that the scheme on the body changes them all. */
function showScheme(): void {
  const scheme = document.body.dataset.cursorScheme;
  for (const name of Object.keys(pointerArt) as PointerName[]) {
    document.documentElement.style.setProperty(`--cursor-${name}`, pointerImage(name, scheme));
  }
}

showScheme();
new MutationObserver(showScheme).observe(document.body, { attributeFilter: ['data-cursor-scheme'] });
