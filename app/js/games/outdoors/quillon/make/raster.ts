// A small picture of pixels to paint on, and the two files it can become.
const encode = (text: string) => new TextEncoder().encode(text);
/**
 * Measures first, so that one array of the right length takes the parts in their order.
 */
function joined(parts: readonly (Uint8Array | readonly number[])[]): Uint8Array {
  const bytes = new Uint8Array(parts.reduce((sum, part) => sum + part.length, 0));
  let at = 0;
  for (const part of parts) {
    bytes.set(part, at);
    at += part.length;
  }
  return bytes;
}

/**
 * Painting asks for the same few colours pixel after pixel, so a colour is parsed once: '#4aa8e0'
 * gives 74, 168, 224. Only the form with six digits fits the shifts.
 */
const known = new Map<string, readonly [number, number, number]>();
export function channels(colour: string): readonly [number, number, number] {
  let parts = known.get(colour);
  if (!parts) {
    const value = Number.parseInt(colour.slice(1), 16);
    parts = [value >> 16, (value >> 8) & 255, value & 255];
    known.set(colour, parts);
  }
  return parts;
}
/** Ordered dithering: what lies between two colours is woven from both. */
const weave = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5];
/**
 * A share of 0 is never true and a share of 1 always is, since 16 exceeds 15.5. A half takes the 8
 * of 16 places whose number is below 8. The pattern repeats every four pixels and also holds for
 * negative places.
 */
export const woven = (x: number, y: number, share: number): boolean => share * 16 > weave[(x & 3) + 4 * (y & 3)]! + 0.5;

export class Raster {
  readonly width: number;
  readonly height: number;
  readonly data: Uint8Array;
  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    this.data = new Uint8Array(width * height * 4);
  }
  /** Pictures go on at the other side where `wraps`. */
  px(x: number, y: number, colour: string, wraps = false): void {
    // The second remainder is for negative columns: -1 in a width of 640 becomes 639. Rows do not
    // wrap.
    const column = wraps ? ((x % this.width) + this.width) % this.width : x;
    if (column < 0 || y < 0 || column >= this.width || y >= this.height) return;
    const at = (y * this.width + column) * 4;
    // A new colour replaces the old one without mixing. What was never painted keeps alpha 0 and
    // stays open.
    this.data.set(channels(colour), at);
    this.data[at + 3] = 255;
  }
  rect(x: number, y: number, width: number, height: number, colour: string, wraps = false): void {
    for (let row = 0; row < height; row++)
      for (let column = 0; column < width; column++) this.px(x + column, y + row, colour, wraps);
  }
  oval(x: number, y: number, wide: number, high: number, colour: string, wraps = false): void {
    for (let row = -high; row <= high; row++) {
      // The 0.4 keeps the root above zero in the outermost rows, which would otherwise shrink to a
      // single pixel: with 11 by 11 the top row is 7 wide.
      const half = Math.round(wide * Math.sqrt(1 - (row / (high + 0.4)) ** 2));
      this.rect(x - half, y + row, 2 * half + 1, 1, colour, wraps);
    }
  }
  line(x0: number, y0: number, x1: number, y1: number, colour: string, wraps = false): void {
    // At least one step, so that a line from a point to itself does not divide by zero.
    const steps = Math.max(1, Math.abs(x1 - x0), Math.abs(y1 - y0));
    for (let step = 0; step <= steps; step++)
      this.px(Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps), colour, wraps);
  }
  /** Colours from top to bottom, woven into one another. */
  blend(x: number, y: number, width: number, height: number, colours: readonly string[]): void {
    for (let row = 0; row < height; row++) {
      // Place on the scale of colours: of 240 rows and 6 colours, row 100 lies at 2.09, so colour
      // 2 is woven with one pixel in sixteen of colour 3.
      const place = (row / Math.max(1, height - 1)) * (colours.length - 1);
      // In the last row the place is the last colour itself; held one lower, the share becomes 1
      // and picks that colour everywhere.
      const first = Math.min(colours.length - 2, Math.floor(place));
      for (let column = 0; column < width; column++)
        this.px(x + column, y + row, colours[first + Number(woven(column, row, place - first))]!);
    }
  }
  /** Rows of letters, of which each is a colour; what the palette lacks stays open. */
  grid(
    x: number,
    y: number,
    rows: readonly string[],
    palette: Readonly<Record<string, string>>,
    isMirrored = false,
  ): void {
    // Mirroring turns about the widest row, so that shorter rows keep their place in the figure.
    const width = Math.max(...rows.map((row) => row.length));
    for (const [row, line] of rows.entries())
      for (const [column, letter] of [...line].entries()) {
        const colour = palette[letter];
        if (colour) this.px(x + (isMirrored ? width - 1 - column : column), y + row, colour);
      }
  }

  png(deflate: (bytes: Uint8Array) => Uint8Array): Uint8Array {
    const wide = this.width * 4;
    // One byte more per row: PNG wants the filter's number before the pixels, and the 0 left there
    // means unfiltered.
    const rows = new Uint8Array((wide + 1) * this.height);
    for (let y = 0; y < this.height; y++) rows.set(this.data.subarray(y * wide, (y + 1) * wide), y * (wide + 1) + 1);
    const head = new Uint8Array(13);
    const numbers = new DataView(head.buffer);
    numbers.setUint32(0, this.width);
    numbers.setUint32(4, this.height);
    // Eight bits a channel, with red, green, blue and alpha. The three bytes after them stay 0:
    // the standard compression and filters, and no interlacing.
    head.set([8, 6], 8);
    const mark = [137, 80, 78, 71, 13, 10, 26, 10];
    return joined([mark, chunk('IHDR', head), chunk('IDAT', deflate(rows)), chunk('IEND', new Uint8Array())]);
  }
}

/**
 * The CRC-32 of each single byte, so that `chunk` can go on by bytes instead of bits.
 */
const table = Uint32Array.from({ length: 256 }, (_, byte) => {
  let value = byte;
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
  return value;
});
function chunk(type: string, data: Uint8Array): Uint8Array {
  const body = joined([encode(type), data]);
  // The sum covers type and data but not the length. The last shift makes the signed result the
  // unsigned number that is stored.
  const crc = ~body.reduce((sum, byte) => table[(sum ^ byte) & 255]! ^ (sum >>> 8), -1) >>> 0;
  const ends = new DataView(new ArrayBuffer(8));
  ends.setUint32(0, data.length);
  ends.setUint32(4, crc);
  const bytes = new Uint8Array(ends.buffer);
  return joined([bytes.subarray(0, 4), body, bytes.subarray(4)]);
}

/** An animation in one palette, each frame whole; colour 0 is the open one. */
export function gif(frames: readonly Raster[], hundredths: number): Uint8Array {
  // The first frame sets the size for the whole animation; the others are read as if they had it
  // too.
  const { width, height } = frames[0]!;
  // The word holds place 0, so that the first real colour gets index 1 and open pixels can keep
  // their 0.
  const colours = ['open'];
  const indexed = frames.map(({ data }) => {
    const picture = new Uint8Array(width * height);
    for (let at = 0; at < picture.length; at++) {
      if (!data[at * 4 + 3]) continue;
      const colour = data.subarray(at * 4, at * 4 + 3).join();
      let index = colours.indexOf(colour);
      if (index < 0) index = colours.push(colour) - 1;
      if (index > 255) throw new Error('an animation has 255 colours');
      picture[at] = index;
    }
    return picture;
  });
  const palette = new Uint8Array(768);
  for (const [index, colour] of colours.entries()) if (index) palette.set(colour.split(',').map(Number), index * 3);
  const short = (value: number) => [value & 255, value >> 8];
  // The loop count of 0 repeats without end. 0b1001 makes index 0 transparent and clears a frame
  // before the next one; without the clearing, old pixels would show through the open ones.
  return joined([
    encode('GIF89a'),
    [...short(width), ...short(height), 0xf7, 0, 0],
    palette,
    [0x21, 0xff, 11, ...encode('NETSCAPE2.0'), 3, 1, 0, 0, 0],
    ...indexed.flatMap((picture) => [
      [0x21, 0xf9, 4, 0b1001, ...short(hundredths), 0, 0],
      [0x2c, 0, 0, 0, 0, ...short(width), ...short(height), 0, 8],
      packed(picture),
    ]),
    [0x3b],
  ]);
}

/** Runs that were seen before become one code; codes grow from nine bits to twelve, then begin anew. */
function packed(picture: Uint8Array): number[] {
  const [clear, end] = [256, 257];
  const bytes: number[] = [];
  let [bits, held] = [0, 0];
  let size = 9;
  // Codes fill the bytes from the lowest bit up. At most 7 bits wait while 12 come in, so `held`
  // stays within 32 bits.
  const write = (code: number) => {
    held |= code << bits;
    bits += size;
    while (bits >= 8) {
      bytes.push(held & 255);
      held >>>= 8;
      bits -= 8;
    }
  };
  let codes = new Map<number, number>();
  let next = 258;
  write(clear);
  let run = picture[0]!;
  for (const index of picture.subarray(1)) {
    // An index has eight bits, so run and index share one number without clashing.
    const longer = codes.get((run << 8) | index);
    if (longer !== undefined) {
      run = longer;
      continue;
    }
    write(run);
    codes.set((run << 8) | index, next++);
    // A reader learns each code one step later than it is made here, so the width grows only when
    // `next` has passed the limit: at 513, not at 512. Growing earlier would put the two out of
    // step.
    if (next > 1 << size && size < 12) size++;
    else if (next > 4095) {
      write(clear);
      codes = new Map();
      next = 258;
      size = 9;
    }
    // The pixel that broke the run is not written yet; it begins the next one.
    run = index;
  }
  write(run);
  write(end);
  if (bits > 0) bytes.push(held & 255);
  const blocks: number[] = [];
  // GIF takes data in blocks of at most 255 bytes, each after its length; the 0 at the end closes
  // the row of blocks.
  for (let at = 0; at < bytes.length; at += 255) {
    const block = bytes.slice(at, at + 255);
    blocks.push(block.length, ...block);
  }
  return [...blocks, 0];
}
