export const CW = 16;
export const CH = 64;
export const idx = (x: number, y: number, z: number): number => x * 1024 + z * 64 + y;
export const ckey = (cx: number, cz: number): number => (cx + 33554432) * 67108864 + cz + 33554432;
export const placeOfKey = (key: number): [cx: number, cz: number] => [
  Math.floor(key / 67108864) - 33554432,
  (key % 67108864) - 33554432,
];

export class Chunk {
  readonly cx: number;
  readonly cz: number;
  readonly key: number;
  readonly blocks = new Uint8Array(CW * CW * CH);
  readonly meta = new Uint8Array(CW * CW * CH);
  /** Sky light in the upper half of the byte, that of lamps in the lower. */
  readonly light = new Uint8Array(CW * CW * CH);
  readonly heights = new Uint8Array(CW * CW);
  /** 0 bare ground, 1 with all that grows and was built there, 2 lit and alive. */
  stage = 0;
  /** Goes up whenever it looks different: whoever draws it knows by that what is out of date. */
  changes = 0;

  constructor(cx: number, cz: number) {
    this.cx = cx;
    this.cz = cz;
    this.key = ckey(cx, cz);
  }
}
