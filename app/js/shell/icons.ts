import './icons/icons.css';
import { escape } from '../lib/escape.ts';
import { applets } from './icons/applets.ts';
import { files } from './icons/files.ts';
import { menu } from './icons/menu.ts';
import { messages } from './icons/messages.ts';
import { palette } from './icons/palette.ts';
import { places } from './icons/places.ts';
import { tray } from './icons/tray.ts';

/** One thing drawn twice: for 32 × 32 and for 16 × 16. Each line is a row, each character a pixel of the palette. */
export interface IconArt {
  large: string;
  small?: string;
}

/** Drawings of one size shown in turn; `seconds` is the length of a round. */
export interface MovingArt {
  frames: readonly string[];
  seconds: number;
}

const rowsOf = (art: string): string[] =>
  art
    .trim()
    .split('\n')
    .map((row) => row.trim());

const widthOf = (art: string): number => rowsOf(art)[0]?.length ?? 0;

/** One drawing as a group: a path for each colour, made of the runs of that colour. */
export function layer(art: string, className: string, scale = 1): string {
  const outlines = new Map<string, string>();
  rowsOf(art).forEach((row, y) => {
    for (let x = 0, end = 0; x < row.length; x = end) {
      const character = row.charAt(x);
      while (end < row.length && row.charAt(end) === character) end++;
      if (!Object.hasOwn(palette, character)) continue;
      const run = `M${x} ${y}h${end - x}v1h${x - end}z`;
      outlines.set(character, (outlines.get(character) ?? '') + run);
    }
  });
  const paths = [...outlines].map(([character, outline]) => `<path fill="${palette[character]}" d="${outline}"/>`);
  const transform = scale === 1 ? '' : ` transform="scale(${scale})"`;
  return `<g class="${className}"${transform}>${paths.join('')}</g>`;
}

/** The picture of a drawing; with a small drawing, the size at which it is shown chooses between the two. */
export function px(large: string, small?: string): string {
  const width = widthOf(large);
  const height = rowsOf(large).length;
  const smallLayer = small ? layer(small, 'px-sm', width / widthOf(small)) : '';
  return (
    `<svg class="px-icon${small ? ' px-dual' : ''}" viewBox="0 0 ${width} ${height}" shape-rendering="crispEdges">` +
    `${layer(large, 'px-lg')}${smallLayer}</svg>`
  );
}

/** The drawings stand side by side on a strip that steps through the picture: this costs the page no work. */
function film({ frames, seconds }: MovingArt): string {
  const first = frames[0] ?? '';
  const width = widthOf(first);
  const strip = frames.map((art, index) => `<g transform="translate(${index * width})">${layer(art, 'px-lg')}</g>`);
  const steps = frames.length;
  const motion =
    steps > 1 ? ` style="--strip:${-width * steps}px;animation:px-film ${seconds}s steps(${steps}) infinite"` : '';
  return (
    `<svg class="px-icon" viewBox="0 0 ${width} ${rowsOf(first).length}" shape-rendering="crispEdges">` +
    `<g${motion}>${strip.join('')}</g></svg>`
  );
}

/** Markup of every picture by its key. A picture is made when it is first read. */
export const Icons: Record<string, string> = Object.create(null);

export function addIcons(arts: Readonly<Record<string, IconArt | MovingArt>>): void {
  for (const [key, art] of Object.entries(arts)) {
    const become = (value: string) =>
      Object.defineProperty(Icons, key, { value, writable: true, enumerable: true, configurable: true });
    Object.defineProperty(Icons, key, {
      get: () => {
        const picture = 'frames' in art ? film(art) : px(art.large, art.small);
        become(picture);
        return picture;
      },
      set: become,
      enumerable: true,
      configurable: true,
    });
  }
}

/** An animated picture of the web, `gif-` and its name, at its own size times `scale`. */
export function webGif(name: string, scale = 1, title = ''): string {
  const picture = Icons[`gif-${name}`] ?? '';
  const [, width = 16, height = 16] = /viewBox="0 0 ([\d.]+) ([\d.]+)"/.exec(picture) ?? [];
  const tooltip = title ? ` title="${escape(title)}"` : '';
  const size = `width:${Number(width) * scale}px;height:${Number(height) * scale}px`;
  return `<span class="web-gif" style="${size}"${tooltip}>${picture}</span>`;
}

/** Keys that show the same thing as another. */
const sameAs = {
  'folder-documents': 'my-documents',
  'show-desktop': 'desktop',
  help: 'file-hlp',
  'file-dm': 'file-dmt',
  'file-rtf': 'file-doc',
  'file-image': 'file-bmp',
} as const;

const shellArts: Record<string, IconArt> = { ...places, ...files, ...menu, ...tray, ...applets, ...messages };
addIcons(shellArts);
for (const [key, other] of Object.entries(sameAs)) {
  const art = shellArts[other];
  if (art) addIcons({ [key]: art });
}

/** Buttons of toolbars and the pictures of the web: they come with the programs, which alone show them. */
export const laterIcons = (): Promise<Readonly<Record<string, IconArt | MovingArt>>[]> =>
  Promise.all([
    import('./icons/tools.ts').then(({ tools }) => tools),
    import('./icons/web-signs.ts').then(({ webSigns }) => webSigns),
    import('./icons/web-things.ts').then(({ webThings }) => webThings),
  ]);
export async function addLaterIcons(arts = laterIcons()): Promise<void> {
  for (const art of await arts) addIcons(art);
}

declare global {
  interface Window {
    Icons: typeof Icons;
    webGif: typeof webGif;
  }
}
window.Icons = Icons;
window.webGif = webGif;
