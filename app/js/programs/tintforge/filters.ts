/** What a pixel becomes: three values, or four to change its alpha, too. They are rounded and held when they are stored. */
export type PixelEffect = (red: number, green: number, blue: number, alpha: number) => readonly number[];

export const sepia: PixelEffect = (r, g, b) => [
  0.393 * r + 0.769 * g + 0.189 * b,
  0.349 * r + 0.686 * g + 0.168 * b,
  0.272 * r + 0.534 * g + 0.131 * b,
];

export const grey: PixelEffect = (r, g, b) => {
  const light = 0.299 * r + 0.587 * g + 0.114 * b;
  return [light, light, light];
};

export const negative: PixelEffect = (r, g, b) => [255 - r, 255 - g, 255 - b];

/** The whole number that a text begins with, or 0. */
export const wholeNumber = (text: string): number => Number.parseInt(text, 10) || 0;

/** How much further apart values move at a contrast in per cent. Beyond 100 dark and light would change places. */
export function contrastFactor(percent: number): number {
  const contrast = Math.min(100, percent) * 2.55;
  return (259 * (contrast + 255)) / (255 * (259 - contrast));
}

export function brightnessContrast(brightness: number, percent: number): PixelEffect {
  const factor = contrastFactor(percent);
  const change = (value: number) => factor * (value - 128) + 128 + brightness;
  return (r, g, b) => [change(r), change(g), change(b)];
}

export function applyEffect({ data }: ImageData, effect: PixelEffect): void {
  for (let at = 0; at < data.length; at += 4)
    data.set(effect(data[at]!, data[at + 1]!, data[at + 2]!, data[at + 3]!), at);
}

/** Every pixel takes the colour of the upper left one of its block. */
export function mosaic({ data, width, height }: ImageData, blockSize: number): void {
  const startOf = (place: number) => place - (place % blockSize);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const from = (startOf(y) * width + startOf(x)) * 4;
      const at = (y * width + x) * 4;
      for (let channel = 0; channel < 3; channel++) data[at + channel] = data[from + channel]!;
    }
  }
}

/** Four values of each pixel, its colour counted by how opaque it is: otherwise empty pixels would darken their neighbours. */
function inkOf({ data }: ImageData): Float32Array {
  const ink = Float32Array.from(data);
  for (let at = 0; at < ink.length; at += 4) for (let part = 0; part < 3; part++) ink[at + part]! *= ink[at + 3]!;
  return ink;
}

function putInk({ data }: ImageData, ink: Float32Array): void {
  for (let at = 0; at < ink.length; at += 4) {
    const alpha = Math.max(0, ink[at + 3]!);
    for (let part = 0; part < 3; part++) data[at + part] = alpha > 0 ? ink[at + part]! / alpha : 0;
    data[at + 3] = alpha;
  }
}

/** Gives each pixel of every line a quarter of those beside it. At its ends a line goes on as it is there. */
function smear(ink: Float32Array, lines: number, toNextLine: number, length: number, toNext: number): void {
  for (let line = 0; line < lines; line++) {
    for (let part = 0; part < 4; part++) {
      let at = line * toNextLine + part;
      let before = ink[at]!;
      for (let place = 1; place <= length; place++, at += toNext) {
        const here = ink[at]!;
        const after = place < length ? ink[at + toNext]! : here;
        ink[at] = (before + 2 * here + after) / 4;
        before = here;
      }
    }
  }
}

function soften(image: ImageData, times: number): Float32Array {
  const { width, height } = image;
  const ink = inkOf(image);
  for (let time = 0; time < times; time++) {
    smear(ink, height, width * 4, width, 4);
    smear(ink, width, 4, height, width * 4);
  }
  return ink;
}

export const blur = (image: ImageData): void => putInk(image, soften(image, 3));

/** Doubles what a little blurring would take away. */
export function sharpen(image: ImageData): void {
  const blurred = soften(image, 1);
  putInk(
    image,
    inkOf(image).map((value, at) => 2 * value - blurred[at]!),
  );
}
