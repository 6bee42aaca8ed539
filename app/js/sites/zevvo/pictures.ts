/** Which moments of the films become pictures of the site; `tools/zevvo-content.mjs` makes them. */
export interface Pictures {
  /** Three moments of each film for its lists. */
  stills: Readonly<Record<string, readonly [number, number, number]>>;
  /** Squares out of a film: where their upper left corner lies and how wide they are, in shares of the picture's width. */
  avatars: Readonly<Record<string, readonly [film: string, at: number, x: number, y: number, width: number]>>;
  /** Strips out of a film: a moment, and where the strip's upper edge lies. */
  banners: Readonly<Record<string, readonly [film: string, at: number, top: number]>>;
}

export const pictures: Pictures = {
  stills: { bellup: [6.9, 26.2, 36], skelvy: [62.4, 103.2, 132.6] },
  avatars: { harnel: ['bellup', 50.2, 0.37, 0.15, 0.26], kinoklub9b: ['skelvy', 42.4, 0.32, 0.18, 0.3] },
  banners: { kinoklub9b: ['skelvy', 132.6, 0.36] },
};
