// Pictures for surfaces by their names, painted when they are first asked for.
//   const T = new TextureTable(r, {
//     brick: [256, 256, (pen, w, h) => { … }],
//     'sign:': (text) => [256, 64, lettering(text), { clamp: true }],     // a key with a parameter: `sign:ХЛЕБ`
//   }, commonTable);                                                     // asked for what is missing here
//   r.draw(wall, place, { texture: T.get('brick') });
// Painters to build them from stand in painters.ts, Japanese signs and runes in signs.ts.
import { Builder } from '#lib/gpu/builder.ts';
import type { DrawOptions, Mesh, Renderer, Texture, TextureOptions, TexturePainter } from '#lib/gpu/renderer.ts';

export type TextureEntry = readonly [width: number, height: number, painter: TexturePainter, options?: TextureOptions];
export type TextureEntries = Readonly<Record<string, TextureEntry | ((parameter: string) => TextureEntry)>>;

export class TextureTable {
  readonly r: Renderer;
  private readonly entries: TextureEntries;
  private readonly next: { get(key: string): Texture | null } | undefined;
  private readonly made = new Map<string, Texture>();
  private readonly warned = new Set<string>();

  constructor(r: Renderer, entries: TextureEntries, next?: { get(key: string): Texture | null }) {
    this.r = r;
    this.entries = entries;
    this.next = next;
  }

  /** `null` for a key that nobody knows: what is drawn with it shows its own colours. */
  get(key: string): Texture | null {
    const made = this.made.get(key);
    if (made) return made;
    const entry = this.find(key);
    if (entry) {
      const [width, height, painter, options] = entry;
      const texture = this.r.texture(width, painter, { height, ...options });
      this.made.set(key, texture);
      return texture;
    }
    if (this.next) return this.next.get(key);
    if (!this.warned.has(key)) console.warn(`No texture is called ${key}`);
    this.warned.add(key);
    return null;
  }

  private find(key: string): TextureEntry | undefined {
    const colon = key.indexOf(':') + 1;
    const entry = this.entries[key] ?? this.entries[key.slice(0, colon)];
    return typeof entry === 'function' ? entry(key.slice(colon)) : entry;
  }

  /** Paints beforehand: all that have no parameter, or those named. */
  warm(keys = Object.keys(this.entries).filter((key) => !key.endsWith(':'))): void {
    for (const key of keys) this.get(key);
  }
}

/** One texture whose picture follows a key: a screen, a page, a counter. It is painted again only when the key changes. */
export class KeyedPicture {
  readonly texture: Texture;
  private readonly r: Renderer;
  private key: string | undefined;

  constructor(r: Renderer, width: number, height: number, options: TextureOptions = {}) {
    this.r = r;
    this.texture = r.texture(width, () => {}, { height, clamp: true, ...options });
  }

  show(key: string, painter: TexturePainter): Texture {
    if (key !== this.key) this.r.repaint(this.texture, painter);
    this.key = key;
    return this.texture;
  }
}

/**
 * Builds a set with many surfaces and draws it in one call for each of them:
 * `const room = new Batches(); room.on('brick').box(…); room.on('').box(…); room.draw(r, T);`
 */
export class Batches {
  private readonly builders = new Map<string, Builder>();
  private readonly meshes = new Map<string, Mesh>();

  /** The builder of a surface; the empty key has no texture. */
  on(key: string): Builder {
    let builder = this.builders.get(key);
    if (!builder) {
      builder = new Builder();
      this.builders.set(key, builder);
    }
    return builder;
  }

  draw(
    r: Renderer,
    table: { get(key: string): Texture | null },
    place: ArrayLike<number> | null = null,
    options: DrawOptions | ((key: string) => DrawOptions) = {},
  ): void {
    for (const [key, builder] of this.builders) {
      this.meshes.set(key, r.mesh(builder));
      this.builders.delete(key);
    }
    for (const [key, mesh] of this.meshes) {
      const own = typeof options === 'function' ? options(key) : options;
      r.draw(mesh, place, key ? { texture: table.get(key), ...own } : own);
    }
  }
}
