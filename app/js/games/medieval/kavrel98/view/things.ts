/*
 * Draws many copies of library meshes in one batch for each size class. The vertices of the whole
 * library lie in one texture, so different meshes of a class can share a batch. A caller gets a
 * colour row from palette(), queues copies with add(), and draw() uploads changed colours before
 * it sends and draws the batches. Emptying them with clear() is left to the caller.
 */
import type { OwnMesh, Tool } from '#lib/gpu/tool.ts';
import type { BeastKit, Colour, Kit } from '../types.ts';
import { type Device, Gathered } from './device.ts';
import { CLASSES, compose, library, STRIDE } from './models.ts';
import { thingFragment, thingVertex } from './shaders.ts';

const perCopy = 16;
const copy = [
  { name: 'rowX', size: 4 },
  { name: 'rowY', size: 4 },
  { name: 'rowZ', size: 4 },
  { name: 'which', size: 4 },
] as const;

/** Of the slots that no kit dyes. */
const fixed: readonly Colour[] = [
  [0.4, 0.3, 0.2],
  [0.84, 0.66, 0.52],
  [0.42, 0.34, 0.24],
  [0.5, 0.2, 0.15],
  [0.68, 0.69, 0.72],
  [0.4, 0.27, 0.17],
  [0.58, 0.42, 0.27],
  [0.13, 0.1, 0.09],
  [0.78, 0.73, 0.62],
  [0.93, 0.9, 0.84],
];
/**
 * `fixed` fills ten of the 16 slots in a row. Row 0 keeps those colours unchanged, so `used`
 * starts at 1.
 */
const width = 16;
const rows = 256;

type Dyes = Pick<Kit, 'skin' | 'hairColor' | 'main' | 'accent' | 'metal'>;

/** Figures, weapons and things: gathered by the size of their meshes, and drawn with as few calls. */
export class Things {
  private readonly tool: Tool;
  private readonly classes: Gathered[];
  private readonly vertices: WebGLTexture;
  private readonly palettes: WebGLTexture;
  private readonly colours = new Uint8Array(width * rows * 4);
  private readonly known = new Map<object, { row: number; main: Colour; skin: Colour }>();
  private used = 1;
  private hasNewColours = true;
  private readonly gl: WebGL2RenderingContext;
  readonly meshes = library().meshes;

  constructor(device: Device) {
    this.gl = device.gl;
    this.tool = device.tool(thingVertex, thingFragment);
    const { data, verts } = library();
    // A vertex takes 3 texels of 4 floats, so a row of 1536 holds exactly 512 and splits none:
    // 1000 vertices need 2 rows. STRIDE may be at most 12, or neighbours would overwrite each
    // other.
    const high = Math.ceil((verts * 3) / 1536);
    const texels = new Float32Array(1536 * high * 4);
    for (let vertex = 0; vertex < verts; vertex++) {
      const [from, to] = [vertex * STRIDE, vertex * 12];
      for (let at = 0; at < STRIDE; at++) texels[to + at] = data[from + at]!;
    }
    this.vertices = device.numbers(1536, high, texels);
    this.paint(0, fixed);
    this.palettes = device.numbers(width, rows, this.colours);
    this.classes = CLASSES.map((size) => {
      // One float per vertex only gives the mesh its length.
      const mesh: OwnMesh = this.tool.mesh([{ name: 'unused', size: 1 }], new Float32Array(size), null, copy);
      return new Gathered(this.tool, mesh, perCopy, 64);
    });
  }

  private paint(row: number, slots: readonly Colour[]): void {
    slots.forEach((colour, slot) => {
      for (let channel = 0; channel < 3; channel++)
        this.colours[(row * width + slot) * 4 + channel] = Math.round(Math.min(1, colour[channel]!) * 255);
      this.colours[(row * width + slot) * 4 + 3] = 255;
    });
    this.hasNewColours = true;
  }

  /** The row of somebody's colours. */
  palette(kit: (Kit | BeastKit) & object): number {
    const before = this.known.get(kit);
    // Compared by reference: a kit given a new main or skin array is repainted in the row it
    // already has.
    if (before && before.main === kit.main && before.skin === kit.skin) return before.row;
    // With rows 1 to 255 taken, all kits are forgotten and numbering restarts, so a row number
    // should be asked for anew, not kept.
    if (this.used >= rows && !before) {
      this.known.clear();
      this.used = 1;
    }
    const row = before?.row ?? this.used++;
    const dyes: Dyes =
      'hairColor' in kit
        ? kit
        : { skin: kit.skin, hairColor: kit.hair, main: kit.main, accent: kit.hair, metal: [0.6, 0.6, 0.6] };
    // A copy, because the first five slots are replaced and `fixed` serves every kit.
    const slots = [...fixed];
    [slots[0], slots[1], slots[2], slots[3], slots[4]] = [
      dyes.hairColor,
      dyes.skin,
      dyes.main,
      dyes.accent,
      dyes.metal,
    ];
    this.paint(row, slots);
    this.known.set(kit, { row, main: kit.main, skin: kit.skin });
    return row;
  }

  clear(): void {
    for (const one of this.classes) one.clear();
  }

  /** A mesh on a frame, or on what a frame holds. Below 0, `open` lets it shine by itself. */
  add(
    mesh: string,
    frames: ArrayLike<number>,
    o: number,
    size: { sx: number; sy: number },
    local: ArrayLike<number> | null,
    palette: number,
    open: number,
  ): void {
    const record = this.meshes[mesh];
    if (!record) return;
    const one = this.classes[CLASSES.indexOf(record.cls)]!;
    const at = one.next();
    compose(frames, o, size, local, one.numbers, at);
    // These last four floats are `which`, after the three rows of 4.
    one.numbers[at + 12] = record.base;
    one.numbers[at + 13] = record.count;
    one.numbers[at + 14] = palette;
    one.numbers[at + 15] = open;
  }

  draw(atlas: WebGLTexture): void {
    const { gl } = this;
    if (this.hasNewColours) {
      this.hasNewColours = false;
      gl.bindTexture(gl.TEXTURE_2D, this.palettes);
      gl.texSubImage2D(gl.TEXTURE_2D, 0, 0, 0, width, rows, gl.RGBA, gl.UNSIGNED_BYTE, this.colours);
    }
    for (const one of this.classes) {
      one.send();
      one.draw({ vertices: this.vertices, palettes: this.palettes, atlas });
    }
  }
}
