/**
 * Draws the newspaper's pictures as inline SVG, each a finished string built once as the module
 * loads and kept under an article's id. The art is painted on a 240 by 130 canvas, later shapes
 * over earlier ones, and the dot pattern goes on last to cover it. `photo` answers an empty string
 * for an id without a picture, so pages can insert the result without asking.
 */
const frame = (art: string, caption: string) =>
  `<div class="vestrand-photo"><svg viewBox="0 0 240 130" shape-rendering="crispEdges"><defs><pattern id="vestrand-dots" width="3" height="3" patternUnits="userSpaceOnUse"><path d="M0 0h1v1H0zM2 2h1v1h-1z" fill="#0005"/></pattern></defs>${art}<rect width="240" height="130" fill="url(#vestrand-dots)"/></svg><small>${caption}</small></div>`;

/**
 * x is the left edge of a tile 15 wide, and the figure is centred at its middle: x = 87 puts it at
 * 94.5. The clock's tiles step by 17, which leaves gaps of 2.
 */
const digit = (x: number, text: string) =>
  `<rect x="${x}" y="74" width="15" height="20" fill="#222"/><text x="${x + 7.5}" y="89" font-size="15" font-family="Times New Roman, Tinos, serif" fill="#fff" text-anchor="middle">${text}</text>`;

/**
 * The keys have to equal article ids. The table is filled while the module loads, so `frame` and
 * `digit` must stand above it.
 */
const photos: Record<string, string> = {
  clock: frame(
    `<path d="M0 0h240v130H0z" fill="#a9b0b5"/><path d="M0 104 60 92l60 14 70-12 50 10v26H0z" fill="#eee"/><path d="M78 130V36l42-30 42 30v94z" fill="#6c6a66"/><path d="M72 38 120 2l48 36z" fill="#3c3b39"/><circle cx="120" cy="48" r="20" fill="#f4f1e6"/><path d="M120 48V34M120 48l9 5" stroke="#111" stroke-width="2"/>${digit(87, '1')}${digit(104, '9')}${digit(121, '9')}${digit(138, '9')}<g fill="#fff"><path d="M20 20h3v3h-3zM44 50h3v3h-3zM196 28h3v3h-3zM216 64h3v3h-3zM30 78h3v3h-3zM184 80h3v3h-3z"/></g>`,
    'Заречье, вчера. Единица ещё на месте. Фото автора, варежка тоже.',
  ),
  night: frame(
    '<path d="M0 0h240v130H0z" fill="#23262b"/><g fill="#3b3f46"><path d="M10 50h56v80H10zM80 30h50v100H80zM176 60h54v70h-54z"/></g><g fill="#e9e3c2"><path d="M20 62h8v10h-8zM92 44h8v10h-8zM112 84h8v10h-8zM190 74h8v10h-8zM46 98h8v10h-8zM206 104h8v10h-8z"/></g><path d="M152 14v116M110 20h110M152 14l56 6" stroke="#9a9a96" stroke-width="3"/><path d="M156 22h12v12h-12z" fill="#fff"/>',
    'Кран Рустама. Свет горит у тех, кто не спит.',
  ),
  morse: frame(
    '<path d="M0 0h240v130H0z" fill="#8d8a83"/><path d="M0 86h240v44H0z" fill="#57534c"/><path d="M58 84h124v12H58z" fill="#2d2a26"/><path d="M74 70h90v5H74z" fill="#dcd7c6"/><path d="M112 64h10v20h-10zM84 75h6v9h-6z" fill="#b9b3a0"/><ellipse cx="70" cy="66" rx="14" ry="5" fill="#161412"/><path d="M66 68h8v6h-8z" fill="#161412"/><path d="M182 90q30 6 58-14" stroke="#161412" stroke-width="2" fill="none"/>',
    'Ключ № 3. Снимать не разрешили, разрешили нарисовать.',
  ),
};

/** The picture that goes with an article, if somebody took one. */
export const photo = (id: string): string => photos[id] ?? '';
