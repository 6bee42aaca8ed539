/**
 * Gives the colour of one pixel and of all that touch it, side by side or one above the other, another colour. The
 * pixels are whole numbers, row by row. Answers whether anything changed.
 */
export function floodFill(pixels: Uint32Array, width: number, x: number, y: number, colour: number): boolean {
  const height = pixels.length / width;
  const start = y * width + x;
  const old = pixels[start];
  if (x < 0 || y < 0 || x >= width || y >= height || old === colour >>> 0) return false;
  const waiting = [start];
  for (let at = waiting.pop(); at !== undefined; at = waiting.pop()) {
    if (pixels[at] !== old) continue;
    const row = at - (at % width);
    let left = at;
    let right = at;
    while (left > row && pixels[left - 1] === old) left--;
    while (right < row + width - 1 && pixels[right + 1] === old) right++;
    pixels.fill(colour, left, right + 1);
    for (const beside of [-width, width]) {
      for (let next = left + beside; next <= right + beside; next++) {
        // One of each run is enough: it finds the others.
        if (pixels[next] === old && (next === left + beside || pixels[next - 1] !== old)) waiting.push(next);
      }
    }
  }
  return true;
}
