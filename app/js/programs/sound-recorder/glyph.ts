/**
 * Draws the pictures of the transport buttons as SVG text; the keys of the shape table are the
 * permitted kinds, so a new shape widens GlyphKind too.
 */
const shapes = {
  start: '<path d="M1 3h2v10H1zM9 3v10L4 8zM15 3v10l-5-5z"/>',
  end: '<path d="M2 3v10l5-5zM8 3v10l5-5zM14 3h2v10h-2z"/>',
  play: '<path d="M6 2v12l6-6z"/>',
  stop: '<path d="M4 4h8v8H4z"/>',
  record: '<circle cx="8.5" cy="8" r="5" fill="#f00"/>',
} as const;

export type GlyphKind = keyof typeof shapes;

/** The picture of a transport button. */
export const glyph = (kind: GlyphKind): string =>
  `<svg width="17" height="16" viewBox="0 0 17 16" shape-rendering="crispEdges" fill="#000">${shapes[kind]}</svg>`;
